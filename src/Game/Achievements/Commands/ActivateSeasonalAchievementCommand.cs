namespace Studio.Game;

/// <summary>
/// Starts a seasonal achievement for the player, without progress from other years. Does nothing if the season isn't active or the player has already
/// started it.
/// </summary>
public sealed partial class ActivateSeasonalAchievementCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ActivateSeasonalAchievementCommand>();

    /// <param name="achievementEtid">The season's template.</param>
    /// <param name="leaderboardEventInstanceId">The event whose leaderboard the season uses, or -1 for none.</param>
    /// <param name="startDateYear">The year in which the season begins.</param>
    public static PlayerCommand Create(int achievementEtid, long leaderboardEventInstanceId, int startDateYear) => new()
    {
        ActivateSeasonalAchievement = new()
        {
            AchievementEtid = achievementEtid,
            LeaderboardEventInstanceId = leaderboardEventInstanceId,
            StartDateYear = startDateYear,
        },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.GetEntityTemplateById(AchievementEtid) is { Components.SeasonalAchievement: not null } template
            && new SeasonalAchievement(player, template, StartDateYear) is var season && season.CanBegin(now)
            && (!season.IsOnLeaderboard || LeaderboardEventInstanceId > 0))
        {
            (player.SeasonalAchievementState ??= new()).ActiveState = new() { Etid = AchievementEtid, StartDateYear = StartDateYear };

            if (season.IsOnLeaderboard)
            {
                player.SeasonalAchievementState.Leaderboards[AchievementEtid] = new() { EventInstanceId = LeaderboardEventInstanceId };
            }

            // If the clock was wrong for a while, the player may have started another season and then returned to this one. Keep the progress in that
            // case.
            if (season.Progress.State is { } state && !(state.CreatedAt?.ToDateTime() >= season.StartTimeUtc))
            {
                player.AchievementStates.Remove(AchievementEtid);
            }
        }
        else
        {
            _log.Warn($"The season {AchievementEtid} of {StartDateYear} can't start now");
        }

        return PlayerCommandResult.OK();
    }
}
