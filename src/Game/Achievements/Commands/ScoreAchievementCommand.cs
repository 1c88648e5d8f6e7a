namespace Studio.Game;

/// <summary>Brings an achievement nearer to its next goal.</summary>
public sealed partial class ScoreAchievementCommand : IPlayerCommand
{
    public static PlayerCommand Create(int entityTemplateId, int score) =>
        new() { ScoreAchievement = new() { EntityTemplateId = entityTemplateId, Score = score } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.ScoreAchievement(EntityTemplateId, Score);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
