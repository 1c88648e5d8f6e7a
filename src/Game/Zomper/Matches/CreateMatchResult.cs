namespace Studio.Game;

/// <summary>What became of a match that was asked for.</summary>
public sealed class CreateMatchResult
{
    /// <summary>Null when there is no match.</summary>
    public Match? MatchState { get; set; }

    public MatchGameState? GameState { get; set; }

    public string ErrorMessage { get; set; } = "";

    public int ErrorCode { get; set; }
}
