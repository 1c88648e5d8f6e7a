using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Grants the rewards of a season with a leaderboard, once, or records that its result was shown. Does nothing if the player isn't taking part in the
/// season.
/// </summary>
public sealed partial class SeasonalLeaderboardCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<SeasonalLeaderboardCommand>();

    /// <param name="type">What to do.</param>
    /// <param name="seasonalEtid">The season's template.</param>
    /// <param name="rewards">The rewards to grant, if any.</param>
    public static PlayerCommand Create(SeasonalLeaderboardCommandType type, int seasonalEtid, IEnumerable<Grant>? rewards = null) =>
        new() { SeasonalLeaderboard = new() { Type = type, SeasonalEtid = seasonalEtid, Rewards = { rewards ?? [] } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.SeasonalAchievementState?.Leaderboards.GetValueOrDefault(SeasonalEtid) is not { } season)
        {
            _log.Warn($"The player is on no leaderboard of the season {SeasonalEtid}");
        }
        else if (Type == SeasonalLeaderboardCommandType.AutoPop)
        {
            season.LastAutopopped = Timestamp.FromDateTime(now);
        }
        else if (Type == SeasonalLeaderboardCommandType.Rewarded && !season.IsRewarded)
        {
            season.IsRewarded = true;
            return PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(
                Rewards, player, now, new GrantContext(GrantContextType.SeasonalLeaderboardReward)));
        }

        return PlayerCommandResult.OK();
    }
}
