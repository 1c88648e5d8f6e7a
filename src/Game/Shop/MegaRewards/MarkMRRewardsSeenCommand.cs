using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Records when the player last saw a partner offer.</summary>
public sealed partial class MarkMRRewardsSeenCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { MrRewardsSeen = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.MrLastOffered = Timestamp.FromDateTime(now);
        return PlayerCommandResult.OK();
    }
}
