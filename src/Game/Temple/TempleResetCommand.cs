namespace Studio.Game;

/// <summary>Begins a new cycle of the temple. A second reset to the same cycle changes nothing: the player may have dug meanwhile.</summary>
public sealed partial class TempleResetCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<TempleResetCommand>();

    public static PlayerCommand Create(TempleState state) => new() { TempleReset = new() { State = state } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing TempleReset command.");
        if (player.TempleState?.Id != State.Id)
        {
            TempleManager.ResetPlayerState(player, State.Clone(), containingCommand.CommandTime);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
