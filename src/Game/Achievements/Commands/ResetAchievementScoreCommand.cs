namespace Studio.Game;

/// <summary>Resets an achievement's progress to the last goal that was reached.</summary>
public sealed partial class ResetAchievementScoreCommand : ISimpleCommand
{
    public static PlayerCommand Create(int achievementEtid) => new() { ResetAchievementScore = new() { AchievementEtid = achievementEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.ResetAchievementScore(AchievementEtid);
        return PlayerCommandResult.OK();
    }
}
