namespace Studio.Game;

/// <summary>Adds gems to the piggy bank. It accepts more than the player will receive.</summary>
public sealed partial class FillPiggyBankCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<FillPiggyBankCommand>();

    public static PlayerCommand Create(int amount) => new() { FillPiggyBank = new() { Amount = amount } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing FillPiggyBank command.");
        if (ServiceLocator.PiggyBank.GetState(player) is { } state)
        {
            state.Amount += Amount;
            PiggyBankFilledModelEvent.Raise(player);
        }

        return PlayerCommandResult.OK();
    }
}
