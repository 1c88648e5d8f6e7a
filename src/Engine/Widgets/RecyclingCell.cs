namespace Studio.Engine;

/// <summary>The view of one cell of a <see cref="RecyclingList"/>. It is reused for another cell when it scrolls out of view.</summary>
public class RecyclingCell : Component
{
    /// <summary>Identifies the template. Views with the same identifier are interchangeable.</summary>
    public string CellIdentifier { get; private set; } = Guid.NewGuid().ToString();

    /// <summary>The index of the data that the view shows.</summary>
    public int DataIndex { get; internal set; } = -1;

    /// <summary>Creates a view from this template.</summary>
    public RecyclingCell MakeView(SceneObject parent)
    {
        var view = SceneObject.Clone(parent).GetComponent<RecyclingCell>()!;
        view.CellIdentifier = CellIdentifier;
        return view;
    }

    /// <summary>Updates the view with the current data.</summary>
    public virtual void RefreshCellView() => Refreshed?.Invoke();

    /// <summary>Refills the view, if the list was given items and a function that fills rows.</summary>
    internal Action? Refreshed { get; set; }
}
