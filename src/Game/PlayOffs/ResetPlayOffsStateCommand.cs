namespace Studio.Game;

/// <summary>Ends the run. A prize that still waits is paid.</summary>
public sealed partial class ResetPlayOffsStateCommand : IPlayerCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<ResetPlayOffsStateCommand>();

    public static PlayerCommand Create() => new() { ResetPlayOffsState = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing ResetPlayOffsState command.");
        var result = ClaimPlayOffsRewardsCommand.Pay(player, [ServiceLocator.PlayOffs.CreatePrize()], containingCommand.CommandTime);
        var state = ServiceLocator.PlayOffs.GetState(player);
        state.CurrentRound = 0;
        state.BracketSlots.Clear();
        state.BracketSeed = GameApp.Current.Clock.UtcNow.Ticks;
        state.RewardsClaimed = false;
        state.Phase = PlayOffsPhase.PlayOffsIdle;
        state.LastStateChangeAt = LocalMatch.Now;
        player.PutMatchAway(PlayOffsManager.PlayOffsMatchId);
        return Task.FromResult(result);
    }
}
