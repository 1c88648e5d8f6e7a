namespace Studio.Game;

/// <summary>
/// Keeps earned league points with the player until the service has counted them. They are saved with what they were earned by, so
/// that whoever ends the game in between has both or neither.
/// </summary>
public sealed partial class KeepLeaguePointsCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(LeaguePoints earned) => new() { KeepLeaguePoints = new() { Earned = earned } };

    /// <summary>The service can't count them yet: they may wait until a season has begun.</summary>
    public static PlayerCommand CreateDelayed(LeaguePoints earned, int season) => Create(new(earned) { Season = season });

    /// <summary>The service has counted them, or never will.</summary>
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
