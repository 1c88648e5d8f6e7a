namespace Studio.Game;

public sealed class PlayOffsMatch : MatchKind
{
    public override bool LeadsToLobby => false;

    internal override Task HandleMatchEnd(Match match, MatchEndSummary summary) => ServiceLocator.PlayOffs.HandleMatchComplete(
        playerWon: summary.outcome == MatchEndSummary.Outcome.Won,
        draw: summary.outcome == MatchEndSummary.Outcome.Draw,
        summary.playerPerformance.TotalPointsWon,
        summary.opponentPerformance.TotalPointsWon);
}
