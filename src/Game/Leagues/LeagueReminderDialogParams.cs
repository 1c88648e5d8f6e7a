namespace Studio.Game;

/// <summary>Asks for a reminder of the league.</summary>
public sealed class LeagueReminderDialogParams : BaseDialogParams<bool>
{
    public LeagueReminderDialogParams()
    {
        Result = true;
    }

    /// <summary>The players to show, the best one first.</summary>
    public required IReadOnlyList<EventLeaderboardMember> Members { get; init; }

    public required LeagueReminderState State { get; init; }

    public required LeagueTier Tier { get; init; }
}
