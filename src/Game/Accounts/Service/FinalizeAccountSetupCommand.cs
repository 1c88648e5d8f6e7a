namespace Studio.Game;

/// <summary>Records that the player has set up an account, so that they aren't asked again.</summary>
public sealed partial class FinalizeAccountSetupCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { FinalizeAccountSetup = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.HasSetupAccount = true;
        return PlayerCommandResult.OK();
    }
}
