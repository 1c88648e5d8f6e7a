namespace Studio.Game;

public sealed class DuelJourneyMatch : MatchKind
{
    public override bool LeadsToLobby => false;

    internal override Task HandleMatchEnd(Match match, MatchEndSummary summary) => ServiceLocator.DuelJourney.HandleMatchComplete(
        playerWon: summary.outcome == MatchEndSummary.Outcome.Won, draw: summary.outcome == MatchEndSummary.Outcome.Draw);
}
