namespace Studio.Game;

/// <summary>What a command record does to the player. Every case of <see cref="PlayerCommand"/> that runs implements it.</summary>
public interface IPlayerCommand
{
    /// <param name="player">The one player's record, which the command changes in place.</param>
    /// <param name="containingCommand">The envelope; its <see cref="PlayerCommand.CommandTime"/> is the command's now.</param>
    /// <param name="context">What holds for the whole batch.</param>
    Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context);
}
