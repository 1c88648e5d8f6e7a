namespace Studio.Game;

/// <summary>Notes when an achievement came into the game for the player. What is known already stays.</summary>
public sealed partial class CreateAchievementStateCommand : IPlayerCommand
{
    public static PlayerCommand Create(int achievementEtid) => new() { CreateAchievementState = new() { AchievementEtid = achievementEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.GetOrAddAchievementState(AchievementEtid);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
