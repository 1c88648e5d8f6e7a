namespace Studio.Game;

/// <summary>Makes room for the match of a round.</summary>
public sealed partial class BeginPlayOffsMatchCommand : IPlayerCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<BeginPlayOffsMatchCommand>();

    public static PlayerCommand Create() => new() { BeginPlayOffsMatch = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing BeginPlayOffsMatch command.");
        ServiceLocator.PlayOffs.GetState(player).HasEverPlayed = true;
        player.MakeRoomForMatch(PlayOffsManager.PlayOffsMatchId);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
