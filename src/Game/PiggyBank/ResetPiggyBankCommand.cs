namespace Studio.Game;

/// <summary>Empties the piggy bank. The next filling may go into another one.</summary>
public sealed partial class ResetPiggyBankCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<ResetPiggyBankCommand>();

    public static PlayerCommand Create() => new() { ResetPiggyBank = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing ResetPiggyBank command.");
        player.PiggyBankState = null;
        PiggyBankResetModelEvent.Raise(player);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
