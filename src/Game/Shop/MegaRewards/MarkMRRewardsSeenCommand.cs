using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Remembers when the player last saw an outside offer.</summary>
public sealed partial class MarkMRRewardsSeenCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { MrRewardsSeen = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.MrLastOffered = Timestamp.FromDateTime(now);
        return PlayerCommandResult.OK();
    }
}
