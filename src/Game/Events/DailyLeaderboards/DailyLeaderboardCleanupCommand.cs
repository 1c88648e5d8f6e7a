namespace Studio.Game;

/// <summary>
/// Forgets boards on which the player has won nothing, or that nobody knows now. They don't count as settled: after a start with the clock
/// ahead, their day is still to come.
/// </summary>
public sealed partial class DailyLeaderboardCleanupCommand : IPlayerCommand
{
    public static PlayerCommand Create(IEnumerable<long> dailyEventIds, IEnumerable<long> weeklyEventIds) =>
        new() { DailyLeaderboardCleanup = new() { DailyEventIds = { dailyEventIds }, WeeklyEventIds = { weeklyEventIds } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        foreach (long id in DailyEventIds)
        {
            player.DailyLeaderboardState?.GetBoards(isWeekly: false).Remove(id);
        }

        foreach (long id in WeeklyEventIds)
        {
            player.DailyLeaderboardState?.GetBoards(isWeekly: true).Remove(id);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
