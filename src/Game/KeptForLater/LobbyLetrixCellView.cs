namespace Studio.Game;

/// <summary>The word of the day as a row of a list.</summary>
public sealed class LobbyLetrixCellView : CardCellView<LobbyLetrixCellData>
{
    protected override CarouselScrollerItemData Describe(LobbyLetrixCellData row) => new() { Card = LetrixFeature.Card };
}
