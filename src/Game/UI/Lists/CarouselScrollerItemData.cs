namespace Studio.Game;

/// <summary>What one entry of a carousel shows.</summary>
public class CarouselScrollerItemData : BaseScrollerCellData
{
    /// <summary>Which kind of card it is.</summary>
    public CarouselItemType? Card { get; init; }

    /// <summary>The opponent whom a card suggests.</summary>
    public SuggestedMatch? SuggestedMatch { get; init; }
}
