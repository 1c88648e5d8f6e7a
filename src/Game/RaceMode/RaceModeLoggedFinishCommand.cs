namespace Studio.Game;

/// <summary>Notes that the statistics know of the end of the round.</summary>
public sealed partial class RaceModeLoggedFinishCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<RaceModeLoggedFinishCommand>();

    public static PlayerCommand Create() => new() { RaceModeLoggedFinish = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing RaceModeLoggedFinish command.");
        RaceModeManager.GetState(player, containingCommand.CommandTime).LoggedFinish = true;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
