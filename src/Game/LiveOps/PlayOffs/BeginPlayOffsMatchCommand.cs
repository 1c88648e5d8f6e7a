namespace Studio.Game;

/// <summary>Makes room for the match of a round: nobody goes on with the dice of an earlier one.</summary>
public sealed partial class BeginPlayOffsMatchCommand : IPlayerCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<BeginPlayOffsMatchCommand>();

    public static PlayerCommand Create() => new() { BeginPlayOffsMatch = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing BeginPlayOffsMatch command.");
        ServiceLocator.PlayOffs.GetState(player).HasEverPlayed = true;
        player.ResolvedMatches.Remove(PlayOffsManager.PlayOffsMatchId);
        player.PlayerTurnStates.Remove(PlayOffsManager.PlayOffsMatchId);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
