namespace Studio.Game;

/// <summary>Parameters of <see cref="LeagueReminderDialog"/>.</summary>
public sealed class LeagueReminderDialogParams : BaseDialogParams<bool>
{
    public LeagueReminderDialogParams()
    {
        Result = true;
    }

    /// <summary>The players to show, starting with the best.</summary>
    public required IReadOnlyList<EventLeaderboardMember> Members { get; init; }

    public required LeagueReminderState State { get; init; }

    public required LeagueTier Tier { get; init; }
}
