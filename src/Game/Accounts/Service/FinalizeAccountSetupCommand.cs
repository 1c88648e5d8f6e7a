namespace Studio.Game;

/// <summary>The player has decided how their account is opened, and isn't asked again.</summary>
public sealed partial class FinalizeAccountSetupCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { FinalizeAccountSetup = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.HasSetupAccount = true;
        return PlayerCommandResult.OK();
    }
}
