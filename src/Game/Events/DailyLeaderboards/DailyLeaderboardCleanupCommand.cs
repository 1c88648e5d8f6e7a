namespace Studio.Game;

/// <summary>Settles boards on which the player has won nothing, or that nobody knows any more.</summary>
public sealed partial class DailyLeaderboardCleanupCommand : IPlayerCommand
{
    public static PlayerCommand Create(IEnumerable<long> dailyEventIds, IEnumerable<long> weeklyEventIds) =>
        new() { DailyLeaderboardCleanup = new() { DailyEventIds = { dailyEventIds }, WeeklyEventIds = { weeklyEventIds } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        foreach (long id in DailyEventIds)
        {
            player.DailyLeaderboardState?.Settle(id, isWeekly: false);
        }

        foreach (long id in WeeklyEventIds)
        {
            player.DailyLeaderboardState?.Settle(id, isWeekly: true);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
