namespace Studio.Game;

/// <summary>A turn as a bot plays it: what it scores, and the dice that it sets aside.</summary>
public sealed class BotTurn
{
    /// <summary>0 for a bust.</summary>
    public int turnScore { get; set; }

    public List<RoundBoardState> boards { get; init; } = [];
}
