namespace Studio.Game;

/// <summary>What one entry of a carousel shows.</summary>
public class CarouselScrollerItemData : BaseScrollerCellData
{
    /// <summary>Of the cards that suggest an opponent.</summary>
    public SuggestedMatch? SuggestedMatch { get; init; }
}
