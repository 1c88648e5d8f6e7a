namespace Studio.Game;

/// <summary>The data of a carousel's item.</summary>
public class CarouselScrollerItemData : BaseScrollerCellData
{
    /// <summary>The kind of card.</summary>
    public CarouselItemType? Card { get; init; }

    /// <summary>The feature that the card belongs to.</summary>
    public GameFeature? Feature { get; init; }

    /// <summary>Whether the card currently has something for the player.</summary>
    public CardNews News => Feature?.GetNews(Card!) ?? CardNews.Rests;

    /// <summary>The opponent that the card suggests.</summary>
    public SuggestedMatch? SuggestedMatch { get; init; }

    /// <summary>Returns true if both are about the same thing, even if its details have changed.</summary>
    public bool IsSame(CarouselScrollerItemData other) => other.Card == Card && other.SuggestedMatch?.BotId == SuggestedMatch?.BotId;
}
