namespace Studio.Game;

/// <summary>The player takes part in a season from now on, with nothing from other years. What isn't on, or has begun already, changes nothing.</summary>
public sealed partial class ActivateSeasonalAchievementCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ActivateSeasonalAchievementCommand>();

    /// <param name="achievementEtid">The season's template.</param>
    /// <param name="leaderboardEventInstanceId">The event that the season runs beside; -1 for none.</param>
    /// <param name="startDateYear">In which the season begins.</param>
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

            // A clock that was wrong for a while may have led through another season and back.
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
