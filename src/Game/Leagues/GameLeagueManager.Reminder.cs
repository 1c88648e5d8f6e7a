namespace Studio.Game;

// The reminder in the middle of a season.
public sealed partial class GameLeagueManager
{
    /// <summary>Returns the content of the reminder, or null if no goal is within reach.</summary>
    public (List<EventLeaderboardMember> Members, LeagueReminderState State)? FindReminder() =>
        IsRegistered && CurrentTier is { } tier && Service.LeagueLeaderboard is { } table ? LeagueReminderDialog.Choose(table, tier) : null;

    /// <summary>Shows the reminder. Returns false if there is nothing to show.</summary>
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
