namespace Studio.Game;

/// <summary>The effect of a command on the player. Implemented by every runnable case of <see cref="PlayerCommand"/>.</summary>
public interface IPlayerCommand
{
    /// <param name="player">The player record, which the command changes in place.</param>
    /// <param name="containingCommand">
    /// The command's envelope. Its <see cref="PlayerCommand.CommandTime"/> is the current time for the command.
    /// </param>
    /// <param name="context">Information about the whole batch.</param>
    Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context);
}
