namespace Studio.Game;

/// <summary>A match that the player has entered for a score event. It leads back there.</summary>
public sealed class ScoreEventMatch(ScoreEventKind kind) : MatchKind
{
    public override bool LeadsToLobby => false;

    /// <summary>The event may be over when the player sees the end.</summary>
    public override bool IsCountedAtHome => true;

    internal override Task HandleMatchEnd(Match match, MatchEndSummary summary) =>
        ScoreEventManager.Of(kind).CountMatch(match.LocalMatch!.EventId, summary.playerPerformance.TotalPointsWon);
}
