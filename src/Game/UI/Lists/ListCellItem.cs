using Studio.Engine;

namespace Studio.Game;

/// <summary>A row of a <see cref="ScrollingListView"/>. It is redrawn whenever its data is set.</summary>
public abstract class ListCellItem : RecyclingCell
{
    /// <summary>The row's height, unless the list's callback returns another one.</summary>
    public float CellHeight = 148;

    public ScrollingListView? ContainingView { get; private set; }

    public ListCellData? Data { get; private set; }

    public virtual void SetData(ListCellData data, ScrollingListView containingView)
    {
        bool isNew = !ReferenceEquals(data, Data);
        (ContainingView, Data) = (containingView, data);
        if (isNew)
        {
            OnNewDataReceived();
        }
    }

    public virtual void OnNewDataReceived() { }

    /// <summary>Redraws the current data.</summary>
    public virtual void Refresh() { }
}
