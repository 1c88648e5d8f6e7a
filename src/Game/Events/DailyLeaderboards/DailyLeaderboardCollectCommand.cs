namespace Studio.Game;

/// <summary>Grants the player's prize on a leaderboard, and marks the leaderboard as settled. Does nothing if it already is.</summary>
public sealed partial class DailyLeaderboardCollectCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<DailyLeaderboardCollectCommand>();

    /// <param name="eventId">The leaderboard's event.</param>
    /// <param name="rank">The player's place, from 1.</param>
    /// <param name="isDaily">True for a daily leaderboard, false for a weekly one.</param>
    public static PlayerCommand Create(long eventId, int rank, bool isDaily) => new() { DailyLeaderboardCollect = new() { EventId = eventId, Rank = rank, IsDaily = isDaily } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.DailyLeaderboardState?.Settle(EventId, !IsDaily) != true)
        {
            _log.Warn($"The result of leaderboard {EventId} was already processed");
            return PlayerCommandResult.OK();
        }

        var tuning = player.GetEntityTemplateById(KnownETs.FeatureDailyLeaderboards)!.Components.DailyLeaderboard;
        return tuning.FindReward(!IsDaily, Rank) is { } reward
            ? PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(
                reward.Grants, player, now, new GrantContext(IsDaily ? GrantContextType.DailyLeaderboard : GrantContextType.WeeklyLeaderboard)))
            : PlayerCommandResult.OK();
    }
}
