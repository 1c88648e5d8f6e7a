namespace Studio.Game;

/// <summary>
/// Forgets boards on which the player has won nothing, or that nobody knows now. They don't count as settled: after a start with the clock
/// ahead, their day is still to come.
/// </summary>
public sealed partial class DailyLeaderboardCleanupCommand : ISimpleCommand
{
    public static PlayerCommand Create(IEnumerable<long> dailyEventIds, IEnumerable<long> weeklyEventIds) =>
        new() { DailyLeaderboardCleanup = new() { DailyEventIds = { dailyEventIds }, WeeklyEventIds = { weeklyEventIds } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        foreach (long id in DailyEventIds)
        {
            player.DailyLeaderboardState?.GetBoards(isWeekly: false).Remove(id);
        }

        foreach (long id in WeeklyEventIds)
        {
            player.DailyLeaderboardState?.GetBoards(isWeekly: true).Remove(id);
        }

        return PlayerCommandResult.OK();
    }
}
