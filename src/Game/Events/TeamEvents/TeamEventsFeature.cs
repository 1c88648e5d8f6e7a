namespace Studio.Game;

/// <summary>The events that teams play.</summary>
public sealed class TeamEventsFeature : GameFeature
{
    public override Task AtResolution(Match match, MatchEndSummary summary) => ServiceLocator.TeamEventManager.SubmitMatch(match, summary);

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.TeamEventManager.Prizes];
}
