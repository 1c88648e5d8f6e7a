using Studio.Engine;

namespace Studio.Game;

/// <summary>A cell for one kind of data in a list with several kinds.</summary>
public abstract class BaseScrollerCellView<T> : RecyclingCell, IScrollerCellView
    where T : BaseScrollerCellData
{
    /// <summary>The cell's height, or its width in a horizontal list.</summary>
    public float cellSize;

    protected T? data { get; private set; }

    public override void RefreshCellView()
    {
        base.RefreshCellView();
        Setup(data);
    }

    /// <summary>Sets the data to show. Data of another type is treated as null.</summary>
    public virtual void Setup(BaseScrollerCellData? cellData) => data = cellData as T;

    public virtual float GetSize() => cellSize;
}
