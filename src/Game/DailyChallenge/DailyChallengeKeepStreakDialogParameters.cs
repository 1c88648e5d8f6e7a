namespace Studio.Game;

/// <summary>Parameters of <see cref="DailyChallengeKeepStreakDialog"/>. The result is true if the player saves the streak.</summary>
public sealed class DailyChallengeKeepStreakDialogParameters : BaseDialogParams<bool>
{
    public required int WinStreak { get; init; }

    /// <summary>The price in gems if the player has saved the streak, or 0 after a video.</summary>
    public int Cost { get; set; }
}
