namespace Studio.Game;

/// <summary>What one entry of a carousel shows.</summary>
public class CarouselScrollerItemData : BaseScrollerCellData
{
    /// <summary>Which kind of card it is.</summary>
    public CarouselItemType? Card { get; init; }

    /// <summary>Whose card it is.</summary>
    public GameFeature? Feature { get; init; }

    /// <summary>What the card has for the player now.</summary>
    public CardNews News => Feature?.GetNews(Card!) ?? CardNews.Rests;

    /// <summary>The opponent whom a card suggests.</summary>
    public SuggestedMatch? SuggestedMatch { get; init; }

    /// <summary>The other one stands for the same thing, maybe as it was before.</summary>
    public bool IsSame(CarouselScrollerItemData other) => other.Card == Card && other.SuggestedMatch?.BotId == SuggestedMatch?.BotId;
}
