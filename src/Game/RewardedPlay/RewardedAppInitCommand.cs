namespace Studio.Game;

/// <summary>Notes that the player takes part in rewarded play: later starts wait for its service.</summary>
public sealed partial class RewardedAppInitCommand : IPlayerCommand
{
    public static PlayerCommand Create() => new() { RewardedAppInit = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.RewardedUserEverInit = true;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
