namespace Studio.Game;

/// <summary>Asks for a reminder of the league.</summary>
public sealed class LeagueReminderDialogParams : BaseDialogParams<bool>
{
    public LeagueReminderDialogParams()
    {
        AssetName = "UI/Leagues/" + nameof(LeagueReminderDialog);
        Result = true;
    }

    /// <summary>Who is shown, from the best one on.</summary>
    public required IReadOnlyList<EventLeaderboardMember> Members { get; init; }

    public required LeagueReminderState State { get; init; }

    public required LeagueTier Tier { get; init; }
}
