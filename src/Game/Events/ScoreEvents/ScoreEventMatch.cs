namespace Studio.Game;

/// <summary>A match of a score event. Afterwards, the player returns to the event.</summary>
public sealed class ScoreEventMatch(ScoreEventKind kind) : MatchKind
{
    public override bool LeadsToLobby => false;

    /// <summary>The event may be over by the time the player sees the end of the match.</summary>
    public override bool IsCountedAtHome => true;

    internal override Task HandleMatchEnd(Match match, MatchEndSummary summary) =>
        ScoreEventManager.Of(kind).CountMatch(match.LocalMatch!.EventId, summary.playerPerformance.TotalPointsWon);
}
