namespace Studio.Game;

/// <summary>
/// Starts a run during the cooldown, for event tickets or, with a price of 0, for a video. Tickets aren't taken if the player has too few, or if the
/// run is free again.
/// </summary>
public sealed partial class PickPrizePlayAgainCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<PickPrizePlayAgainCommand>();

    public static PlayerCommand Create(int etid, int coinCost) => new() { PickPrizePlayAgain = new() { Etid = etid, CoinCost = coinCost } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing PickPrizePlayAgain command.");
        var manager = ServiceLocator.PickPrize;
        if (manager.GetState(player, Etid, now).Cooldown && player.GetResourceValue(KnownETs.ResourceEventTicket, now, includeExpiring: true) >= CoinCost)
        {
            if (CoinCost > 0)
            {
                var reason = new GrantContext(GrantContextType.PickPrize, new() { [StatsProp.additional_source] = "play_again" });
                player.GrantResource(KnownETs.ResourceEventTicket, -CoinCost, now, reason);
            }

            manager.GetState(player, Etid, now, playAgain: true);
        }

        return PlayerCommandResult.OK();
    }
}
