namespace Studio.Game;

/// <summary>Parameters of <see cref="DailyLeaderboardDialog"/>.</summary>
public sealed class DailyLeaderboardDialogParameters : BaseDialogParams<bool>
{
    public DailyLeaderboardDialogParameters()
    {
        Result = true;
    }

    /// <summary>Where the player has opened the dialog, for the statistics.</summary>
    public required string Source { get; init; }

    /// <summary>Opens the weekly leaderboard instead of the daily one.</summary>
    public bool IsWeekly { get; init; }
}
