namespace Studio.Game;

/// <summary>Moves a run to another phase. The first phase draws the bracket and is only valid without a run, all others only during one.</summary>
public sealed partial class UpdatePlayOffsPhaseCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<UpdatePlayOffsPhaseCommand>();

    public static PlayerCommand Create(PlayOffsPhase phase) => new() { UpdatePlayOffsPhase = new() { Phase = phase } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Executing UpdatePlayOffsPhase command. Phase: {Phase}");
        var state = ServiceLocator.PlayOffs.GetState(player);
        if ((Phase == PlayOffsPhase.PlayOffsInitializing) != (state.Phase == PlayOffsPhase.PlayOffsIdle))
        {
            return PlayerCommandResult.OK();
        }

        if (Phase == PlayOffsPhase.PlayOffsInitializing)
        {
            state.BracketSeed = now.Ticks;
            PlayOffsManager.SelectBracketBots(state);
        }
        else if (Phase == PlayOffsPhase.PlayOffsInMatch)
        {
            state.PreviousRound = state.CurrentRound;
        }

        state.Phase = Phase;
        state.LastStateChangeAt = (long)now.ToUnixTime();
        return PlayerCommandResult.OK();
    }
}
