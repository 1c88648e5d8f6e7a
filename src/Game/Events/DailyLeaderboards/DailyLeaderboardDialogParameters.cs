namespace Studio.Game;

/// <summary>Asks for the boards of the day and the week.</summary>
public sealed class DailyLeaderboardDialogParameters : BaseDialogParams<bool>
{
    /// <summary>What led the player there.</summary>
    public required string Source { get; init; }

    /// <summary>The week is shown first, else the day.</summary>
    public bool IsWeekly { get; init; }
}
