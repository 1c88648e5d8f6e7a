namespace Studio.Game;

/// <summary>Parameters of <see cref="DailyLeaderboardDialog"/>.</summary>
public sealed class DailyLeaderboardDialogParameters : BaseDialogParams<bool>
{
    /// <summary>What led the player there.</summary>
    public required string Source { get; init; }

    /// <summary>Opens the weekly leaderboard instead of the daily one.</summary>
    public bool IsWeekly { get; init; }
}
