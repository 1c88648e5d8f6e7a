/*
 * Pays out one newly created prize, then returns the player's play-offs state to idle and puts the
 * play-offs match away.
 */
namespace Studio.Game;

/// <summary>Ends the run and grants a pending prize.</summary>
public sealed partial class ResetPlayOffsStateCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<ResetPlayOffsStateCommand>();

    public static PlayerCommand Create() => new() { ResetPlayOffsState = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ResetPlayOffsState command.");
        var result = ClaimPlayOffsRewardsCommand.Pay(player, [ServiceLocator.PlayOffs.CreatePrize()], now);
        var state = ServiceLocator.PlayOffs.GetState(player);
        state.CurrentRound = 0;
        state.BracketSlots.Clear();
        // Only holds until the next run: UpdatePlayOffsPhaseCommand sets a new seed before it
        // selects the bracket's bots.
        state.BracketSeed = now.Ticks;
        state.RewardsClaimed = false;
        // UpdatePlayOffsPhaseCommand accepts PlayOffsInitializing only while the phase is idle, so
        // this lets a new run begin.
        state.Phase = PlayOffsPhase.PlayOffsIdle;
        state.LastStateChangeAt = (long)now.ToUnixTime();
        player.PutMatchAway(PlayOffsManager.PlayOffsMatchId);
        return result;
    }
}
