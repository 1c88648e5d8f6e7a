namespace Studio.Game;

/// <summary>Puts something into the piggy bank. It takes more than it will give.</summary>
public sealed partial class FillPiggyBankCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<FillPiggyBankCommand>();

    public static PlayerCommand Create(int amount) => new() { FillPiggyBank = new() { Amount = amount } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing FillPiggyBank command.");
        if (ServiceLocator.PiggyBank.GetState(player) is { } state)
        {
            state.Amount += Amount;
            PiggyBankFilledModelEvent.Raise(player);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
