namespace Studio.Game;

/// <summary>
/// Removes leaderboards on which the player has won nothing, or that the services no longer know. They aren't marked as settled: if the device's
/// clock was ahead when they were added, their day is still to come.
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
