namespace Studio.Game;

/// <summary>Changes nothing: it makes the simulation run a batch and save what was changed outside of commands.</summary>
public sealed partial class DummyCommand : IPlayerCommand
{
    public static PlayerCommand Create() => new() { Dummy = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(PlayerCommandResult.OK());
}
