namespace Studio.Game;

/// <summary>Shows the word of the day as a row of a list.</summary>
public sealed class LobbyLetrixCellView : CardCellView<LobbyLetrixCellData>
{
    protected override CarouselScrollerItemData Describe(LobbyLetrixCellData row) => new() { Card = LetrixFeature.Card };
}
