namespace Studio.Game;

/// <summary>The match service's reply to a submitted turn.</summary>
public sealed class PassTurnResult
{
    public bool WasSuccessful { get; set; }

    public int ErrorCode { get; set; }

    /// <summary>The state of the match after the turn, or null if the service rejected the turn.</summary>
    public MatchGameState? ResultingState { get; set; }
}
