namespace Studio.Game;

/// <summary>Shows a suggested opponent as a row of a list.</summary>
public sealed class LobbySuggestedMatchCellView : CardCellView<LobbySuggestedMatchCellData>
{
    protected override CarouselScrollerItemData Describe(LobbySuggestedMatchCellData row) => new() { Card = SuggestedMatchesFeature.Card, SuggestedMatch = row.SuggestedMatch };
}
