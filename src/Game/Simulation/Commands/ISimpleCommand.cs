namespace Studio.Game;

/// <summary>A command that needs no more than the player and the moment: nearly every one.</summary>
public interface ISimpleCommand : IPlayerCommand
{
    /// <param name="player">The one player's record, which the command changes in place.</param>
    /// <param name="now">When the command was given. Until it is done, the game's time stands there, too.</param>
    PlayerCommandResult Run(Player player, DateTime now);

    Task<PlayerCommandResult> IPlayerCommand.ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(ServiceLocator.Time.At(containingCommand.CommandTime, () => Run(player, containingCommand.CommandTime)));
}
