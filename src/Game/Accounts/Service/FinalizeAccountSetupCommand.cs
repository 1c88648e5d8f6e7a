namespace Studio.Game;

/// <summary>The player has decided how their account is opened, and isn't asked again.</summary>
public sealed partial class FinalizeAccountSetupCommand : IPlayerCommand
{
    public static PlayerCommand Create() => new() { FinalizeAccountSetup = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.HasSetupAccount = true;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
