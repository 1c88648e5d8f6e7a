namespace Studio.Game;

/// <summary>Takes an achievement back to the last goal that it has reached.</summary>
public sealed partial class ResetAchievementScoreCommand : IPlayerCommand
{
    public static PlayerCommand Create(int achievementEtid) => new() { ResetAchievementScore = new() { AchievementEtid = achievementEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.ResetAchievementScore(AchievementEtid);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
