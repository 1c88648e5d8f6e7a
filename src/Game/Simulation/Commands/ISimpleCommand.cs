namespace Studio.Game;

/// <summary>A command that only needs the player and the current time. This applies to nearly all commands.</summary>
public interface ISimpleCommand : IPlayerCommand
{
    /// <param name="player">The player record, which the command changes in place.</param>
    /// <param name="now">When the command was enqueued. The game time is set to this value while the command runs.</param>
    PlayerCommandResult Run(Player player, DateTime now);

    Task<PlayerCommandResult> IPlayerCommand.ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(ServiceLocator.Time.At(containingCommand.CommandTime, () => Run(player, containingCommand.CommandTime)));
}
