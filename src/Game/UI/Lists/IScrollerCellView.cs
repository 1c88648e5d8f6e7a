namespace Studio.Game;

/// <summary>A cell that its list can fill and measure without knowing its kind.</summary>
public interface IScrollerCellView
{
    void Setup(BaseScrollerCellData? cellData);

    float GetSize();
}
