namespace Studio.Game;

/// <summary>Shows the duel journey as a row of a list.</summary>
public sealed class LobbyDuelJourneyView : CardCellView<LobbyDuelJourneyData>
{
    protected override CarouselScrollerItemData Describe(LobbyDuelJourneyData row) => new() { Card = DuelJourneyFeature.Card };
}
