namespace Studio.Game;

/// <summary>Gives the reward for signing up with the partner that pays players out.</summary>
public sealed partial class FreecashGrantCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<FreecashGrantCommand>();

    public static PlayerCommand Create(Grant grant) => new() { FreecashGrant = new() { Grant = grant } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing FreecashGrant command.");
        ServiceLocator.Grants.ProcessGrant(
            Grant, player, containingCommand.CommandTime, null, new GrantContext(GrantContextType.Freecash));
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
