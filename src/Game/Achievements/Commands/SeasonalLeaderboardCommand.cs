using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Pays a season that is played on a leaderboard, once, or remembers that its result was shown. What the player has no part in changes nothing.
/// </summary>
public sealed partial class SeasonalLeaderboardCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<SeasonalLeaderboardCommand>();

    /// <param name="type">What has happened.</param>
    /// <param name="seasonalEtid">The season's template.</param>
    /// <param name="rewards">What the player has won, if anything.</param>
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
