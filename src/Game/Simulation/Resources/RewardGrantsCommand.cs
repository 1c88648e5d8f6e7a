namespace Studio.Game;

/// <summary>Gives a list of rewards.</summary>
public sealed partial class RewardGrantsCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<RewardGrantsCommand>();

    public static PlayerCommand Create(IEnumerable<Grant> rewards, GrantContextType grantContextType) => new()
    {
        RewardGrants = new() { Rewards = { rewards }, GrantContextType = (int)grantContextType },
    };

    /// <summary>Gives once more what the player has got already. A pack of cards is drawn anew.</summary>
    public static PlayerCommand CreateAgain(IEnumerable<Grant> given, GrantContextType grantContextType) => Create(
        given.Select(grant => grant.GrantType == GrantType.AlbumCardPackGrant
            ? new Grant { GrantType = grant.GrantType, GrantSubjectId = grant.GrantSubjectId, GrantAmount = grant.GrantAmount }
            : grant),
        grantContextType);

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RewardGrants command.");
        var given = ServiceLocator.Grants.ProcessGrants(
            Rewards, player, now, new GrantContext((GrantContextType)GrantContextType));
        return PlayerCommandResult.OK(given);
    }
}
