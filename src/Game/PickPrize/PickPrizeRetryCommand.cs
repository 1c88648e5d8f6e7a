namespace Studio.Game;

/// <summary>Saves a lost run for gems: it goes on at the same stage. Who can't pay stays where they are.</summary>
public sealed partial class PickPrizeRetryCommand : IPlayerCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<PickPrizeRetryCommand>();

    public static PlayerCommand Create(int etid, int coinCost) => new() { PickPrizeRetry = new() { Etid = etid, CoinCost = coinCost } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing PickPrizeRetry command.");
        var now = containingCommand.CommandTime;
        var run = ServiceLocator.PickPrize.GetState(player, Etid, now);
        if (run.Lost && !run.Cooldown && player.GetCoins(now) >= CoinCost)
        {
            player.GrantResource(KnownETs.Coins, -CoinCost, now, new GrantContext(GrantContextType.PickPrize, new() { [StatsProp.additional_source] = "retry" }));
            run.Lost = false;
            run.RetryCount++;
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
