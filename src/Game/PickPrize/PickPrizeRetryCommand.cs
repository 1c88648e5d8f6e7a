/*
 * Clears the Lost flag of the stored run in exchange for gems, and leaves Stage and Rewards as
 * they are, so that PickPrizeCommand accepts another pick at that stage.
 */
namespace Studio.Game;

/// <summary>Continues a lost run at the same stage for gems. Changes nothing if the player can't pay.</summary>
public sealed partial class PickPrizeRetryCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<PickPrizeRetryCommand>();

    public static PlayerCommand Create(int etid, int coinCost) => new() { PickPrizeRetry = new() { Etid = etid, CoinCost = coinCost } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing PickPrizeRetry command.");
        var run = ServiceLocator.PickPrize.GetState(player, Etid, now);
        if (run.Lost && !run.Cooldown && player.GetGems(now) >= CoinCost)
        {
            player.GrantResource(KnownETs.Gems, -CoinCost, now, new GrantContext(GrantContextType.PickPrize, new() { [StatsProp.additional_source] = "retry" }));
            run.Lost = false;
            // The count selects the price of the next retry in GetRetryCost. LastLostStage still
            // names this stage, so the repeated pick can't be lost.
            run.RetryCount++;
        }

        return PlayerCommandResult.OK();
    }
}
