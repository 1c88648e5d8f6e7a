/*
 * Run leaves the scoring to the player's ScoreAchievement and returns OK without telling the
 * caller whether the progress changed.
 */
namespace Studio.Game;

/// <summary>Adds to an achievement's progress.</summary>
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
