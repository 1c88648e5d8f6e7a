namespace Studio.Game;

/// <summary>
/// Stores earned league points in the player record until the service has counted them. They are saved together with the action that earned them, so
/// if the game is killed, either both are saved or neither.
/// </summary>
public sealed partial class KeepLeaguePointsCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(LeaguePoints earned) => new() { KeepLeaguePoints = new() { Earned = earned } };

    /// <summary>Lets points count for a later season if necessary, because the service can't accept them yet.</summary>
    public static PlayerCommand CreateDelayed(LeaguePoints earned, int season) => Create(new(earned) { Season = season });

    /// <summary>Removes points that the service has counted or rejected.</summary>
    public static PlayerCommand CreateCounted(string receipt) => new() { KeepLeaguePoints = new() { Counted = receipt } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (Earned is not null && player.LeaguePointsDue.FirstOrDefault(points => points.Receipt == Earned.Receipt) is { } waiting)
        {
            waiting.Season = Earned.Season;
        }
        else if (Earned is not null)
        {
            player.LeaguePointsDue.Add(Earned.Clone());
            player.CountDeed(
                AchievementScoreActionType.LeagueAchievementScoreAction,
                [new(AchievementScoreRequirementType.LeaguePointsAchievementScoreRequirement, Earned.Amount)]);
        }
        else if (player.LeaguePointsDue.FirstOrDefault(points => points.Receipt == Counted) is { } known)
        {
            player.LeaguePointsDue.Remove(known);
            player.NoteSettled(Counted);
        }

        return PlayerCommandResult.OK();
    }
}
