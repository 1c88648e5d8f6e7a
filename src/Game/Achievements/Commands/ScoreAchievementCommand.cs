namespace Studio.Game;

/// <summary>Brings an achievement nearer to its next goal.</summary>
public sealed partial class ScoreAchievementCommand : ISimpleCommand
{
    public static PlayerCommand Create(int entityTemplateId, int score) =>
        new() { ScoreAchievement = new() { EntityTemplateId = entityTemplateId, Score = score } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.ScoreAchievement(EntityTemplateId, Score);
        return PlayerCommandResult.OK();
    }
}
