namespace Studio.Game;

/// <summary>Takes an achievement back to the last goal that it has reached.</summary>
public sealed partial class ResetAchievementScoreCommand : ISimpleCommand
{
    public static PlayerCommand Create(int achievementEtid) => new() { ResetAchievementScore = new() { AchievementEtid = achievementEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.ResetAchievementScore(AchievementEtid);
        return PlayerCommandResult.OK();
    }
}
