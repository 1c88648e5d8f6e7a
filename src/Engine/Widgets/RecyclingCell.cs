namespace Studio.Engine;

/// <summary>The view of one cell of a <see cref="RecyclingList"/>, which is used again for another one when it scrolls out.</summary>
public class RecyclingCell : Component
{
    /// <summary>The same for all views of a template, and for no other: they are exchanged among each other.</summary>
    public string CellIdentifier { get; private set; } = Guid.NewGuid().ToString();

    /// <summary>Which data the view shows.</summary>
    public int DataIndex { get; internal set; } = -1;

    /// <summary>Makes a view of this template.</summary>
    public RecyclingCell MakeView(SceneObject parent)
    {
        var view = SceneObject.Clone(parent).GetComponent<RecyclingCell>()!;
        view.CellIdentifier = CellIdentifier;
        return view;
    }

    /// <summary>Shows the same data anew.</summary>
    public virtual void RefreshCellView() => Refreshed?.Invoke();

    /// <summary>Fills the view anew where the list was given items and a way to fill rows.</summary>
    internal Action? Refreshed { get; set; }
}
