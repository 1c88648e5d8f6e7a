/*
 * Passes each resolved match to the team event manager and exposes that manager's prizes.
 */
namespace Studio.Game;

public sealed class TeamEventsFeature : GameFeature
{
    public override Task AtResolution(Match match, MatchEndSummary summary) => ServiceLocator.TeamEventManager.SubmitMatch(match, summary);

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.TeamEventManager.Prizes];
}
