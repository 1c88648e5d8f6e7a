namespace Studio.Game;

/// <summary>A match that has started.</summary>
public sealed class StartMatchResult
{
    public required Match MatchState { get; init; }

    public required MatchGameState GameState { get; init; }
}
