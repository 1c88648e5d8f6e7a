namespace Studio.Game;

/// <summary>Shows today's challenge as a row of a list.</summary>
public sealed class LobbyDailyChallengeView : CardCellView<LobbyDailyChallengeData>
{
    protected override CarouselScrollerItemData Describe(LobbyDailyChallengeData row) => new() { Card = DailyChallengeFeature.Card };
}
