namespace Studio.Game;

/// <summary>Takes the fee for a run. Who is in one already, or can't pay, keeps the gems.</summary>
public sealed partial class PlayOffsPayEntryCommand : IPlayerCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<PlayOffsPayEntryCommand>();

    public static PlayerCommand Create(int gemCost) => new() { PlayOffsPayEntry = new() { GemCost = gemCost } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing PlayOffsPayEntry command.");
        var now = GameTime.Now;
        if (GemCost > 0 && ServiceLocator.PlayOffs.GetState(player).Phase == PlayOffsPhase.PlayOffsIdle && player.GetCoins(now) >= GemCost)
        {
            player.GrantResource(KnownETs.Coins, -GemCost, now, new GrantContext(GrantContextType.PlayOffs));
            SetTimerCommand.SetTimeInternalLogic(player, PlayOffsManager.FreeEntryTimerName, LocalMatch.Now);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
