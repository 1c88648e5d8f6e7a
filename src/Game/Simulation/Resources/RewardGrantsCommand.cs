namespace Studio.Game;

/// <summary>Gives a list of rewards.</summary>
public sealed partial class RewardGrantsCommand : IPlayerCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<RewardGrantsCommand>();

    public static PlayerCommand Create(IEnumerable<Grant> rewards, GrantContextType grantContextType) => new()
    {
        RewardGrants = new() { Rewards = { rewards }, GrantContextType = (int)grantContextType },
    };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing RewardGrants command.");
        var given = ServiceLocator.Grants.ProcessGrants(
            Rewards, player, containingCommand.CommandTime, new GrantContext((GrantContextType)GrantContextType));
        return Task.FromResult(PlayerCommandResult.OK(given));
    }
}
