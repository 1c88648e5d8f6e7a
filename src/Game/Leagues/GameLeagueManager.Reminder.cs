namespace Studio.Game;

// The reminder in the middle of a season.
public sealed partial class GameLeagueManager
{
    /// <summary>What there is to remind the player of; null where no goal is in sight.</summary>
    public (List<EventLeaderboardMember> Members, LeagueReminderState State)? FindReminder() =>
        IsRegistered && CurrentTier is { } tier && Service.LeagueLeaderboard is { } table ? LeagueReminderDialog.Choose(table, tier) : null;

    /// <summary>Ends with true when the player has seen it.</summary>
    public async Task<bool> Remind()
    {
        if (FindReminder() is not { } reminder || CurrentTier is not { } tier)
        {
            return false;
        }

        await LeagueReminderDialog.Display(reminder.Members, reminder.State, tier);
        return true;
    }
}
