namespace Studio.Game;

/// <summary>Counts a video that the player began for a reward.</summary>
public sealed partial class LogRewardedVideoSeenCommand : IPlayerCommand
{
    public static PlayerCommand Create(string source) => new() { LogRewardedVideoSeen = new() { Source = source } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (player.PlayerHistory is { } history)
        {
            history.RvsSeen++;
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
