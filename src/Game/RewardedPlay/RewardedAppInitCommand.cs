namespace Studio.Game;

/// <summary>Notes that the player takes part in rewarded play: later starts wait for its service.</summary>
public sealed partial class RewardedAppInitCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { RewardedAppInit = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.RewardedUserEverInit = true;
        return PlayerCommandResult.OK();
    }
}
