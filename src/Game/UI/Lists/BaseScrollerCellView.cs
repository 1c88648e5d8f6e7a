using Studio.Engine;

namespace Studio.Game;

/// <summary>A cell for one kind of data in a list with several kinds.</summary>
public abstract class BaseScrollerCellView<T> : RecyclingCell, IScrollerCellView
    where T : BaseScrollerCellData
{
    /// <summary>The height, or in a horizontal list the width, of the cell.</summary>
    public float cellSize;

    protected T? data { get; private set; }

    public override void RefreshCellView()
    {
        base.RefreshCellView();
        Setup(data);
    }

    /// <summary>Takes over what to show; data of another kind count as none.</summary>
    public virtual void Setup(BaseScrollerCellData? cellData) => data = cellData as T;

    public virtual float GetSize() => cellSize;
}
