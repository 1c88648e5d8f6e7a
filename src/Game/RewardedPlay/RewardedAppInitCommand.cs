namespace Studio.Game;

/// <summary>Records that the player takes part in rewarded play. The game then waits for its service at startup.</summary>
public sealed partial class RewardedAppInitCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { RewardedAppInit = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.RewardedUserEverInit = true;
        return PlayerCommandResult.OK();
    }
}
