namespace Studio.Game;

/// <summary>Empties the piggy bank. The next gems may be added to another type of bank.</summary>
public sealed partial class ResetPiggyBankCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ResetPiggyBankCommand>();

    public static PlayerCommand Create() => new() { ResetPiggyBank = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ResetPiggyBank command.");
        player.PiggyBankState = null;
        PiggyBankResetModelEvent.Raise(player);
        return PlayerCommandResult.OK();
    }
}
