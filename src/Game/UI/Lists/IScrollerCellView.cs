namespace Studio.Game;

/// <summary>A cell that a list can fill and measure without knowing its type.</summary>
public interface IScrollerCellView
{
    void Setup(BaseScrollerCellData? cellData);

    float GetSize();
}
