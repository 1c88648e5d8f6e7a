namespace Studio.Game;

/// <summary>A match that the player has entered for a score event. It leads back there.</summary>
public sealed class ScoreEventMatch(ScoreEventKind kind) : MatchKind
{
    public override bool LeadsToLobby => false;

    internal override Task HandleMatchEnd(Match match, MatchEndSummary summary) =>
        ScoreEventManager.Of(kind).CountMatch(match.LocalMatch!.EventId, summary.playerPerformance.TotalPointsWon);
}
