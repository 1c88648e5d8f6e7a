namespace Studio.Game;

/// <summary>A turn played by a bot: its score, and the dice that the bot sets aside.</summary>
public sealed class BotTurn
{
    /// <summary>0 for a bust.</summary>
    public int turnScore { get; set; }

    public List<RoundBoardState> boards { get; init; } = [];
}
