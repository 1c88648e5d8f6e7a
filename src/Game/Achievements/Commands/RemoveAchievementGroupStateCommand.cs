namespace Studio.Game;

/// <summary>Takes a group away from a player for whom it is closed.</summary>
public sealed partial class RemoveAchievementGroupStateCommand : IPlayerCommand
{
    public static PlayerCommand Create(int achievementGroupEtid) =>
        new() { RemoveAchievementGroupState = new() { AchievementGroupEtid = achievementGroupEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.AchievementGroupStates.Remove(AchievementGroupEtid);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
