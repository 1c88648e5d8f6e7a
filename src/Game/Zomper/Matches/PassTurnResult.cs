namespace Studio.Game;

/// <summary>What the match service said to a turn.</summary>
public sealed class PassTurnResult
{
    public bool WasSuccessful { get; set; }

    public int ErrorCode { get; set; }

    /// <summary>The match after the turn; null when the service refused it.</summary>
    public MatchGameState? ResultingState { get; set; }
}
