namespace Studio.Game;

/// <summary>Asks whether a streak of daily challenges shall go on after a missed day.</summary>
public sealed class DailyChallengeKeepStreakDialogParameters : BaseDialogParams<bool>
{
    public required int WinStreak { get; init; }

    /// <summary>What the streak costs in gems once it is kept; nothing after a video.</summary>
    public int Cost { get; set; }
}
