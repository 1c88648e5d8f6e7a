namespace Studio.Game;

/// <summary>The result of creating a match.</summary>
public sealed class CreateMatchResult
{
    /// <summary>Null if no match was created.</summary>
    public Match? MatchState { get; set; }

    public MatchGameState? GameState { get; set; }

    public string ErrorMessage { get; set; } = "";

    public int ErrorCode { get; set; }
}
