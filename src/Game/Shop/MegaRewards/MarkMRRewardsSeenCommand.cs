using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Remembers when the player last saw an outside offer.</summary>
public sealed partial class MarkMRRewardsSeenCommand : IPlayerCommand
{
    public static PlayerCommand Create() => new() { MrRewardsSeen = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.MrLastOffered = Timestamp.FromDateTime(GameTime.Now);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
