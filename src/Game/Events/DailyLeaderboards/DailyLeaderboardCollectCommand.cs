namespace Studio.Game;

/// <summary>Gives the player what the place on a board has won, and settles the board. One that is settled changes nothing.</summary>
public sealed partial class DailyLeaderboardCollectCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<DailyLeaderboardCollectCommand>();

    /// <param name="eventId">The board's event.</param>
    /// <param name="rank">The place, counted from 1.</param>
    /// <param name="isDaily">It was a board of the day, not one of the week.</param>
    public static PlayerCommand Create(long eventId, int rank, bool isDaily) => new() { DailyLeaderboardCollect = new() { EventId = eventId, Rank = rank, IsDaily = isDaily } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.DailyLeaderboardState?.Settle(EventId, !IsDaily) != true)
        {
            _log.Warn($"The board {EventId} is settled already");
            return PlayerCommandResult.OK();
        }

        var tuning = player.GetEntityTemplateById(KnownETs.FeatureDailyLeaderboards)!.Components.DailyLeaderboard;
        return tuning.FindReward(!IsDaily, Rank) is { } reward
            ? PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(
                reward.Grants, player, now, new GrantContext(IsDaily ? GrantContextType.DailyLeaderboard : GrantContextType.WeeklyLeaderboard)))
            : PlayerCommandResult.OK();
    }
}
