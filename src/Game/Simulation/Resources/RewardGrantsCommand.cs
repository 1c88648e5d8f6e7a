/*
 * Grants a list of rewards in one call and returns what the grant processing reports as given. The
 * result can differ from the request, since card packs get their cards during processing.
 */
namespace Studio.Game;

/// <summary>Grants a list of rewards.</summary>
public sealed partial class RewardGrantsCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<RewardGrantsCommand>();

    /// <summary>
    /// The context type travels as a number in the message, and Run casts it back to the enum.
    /// </summary>
    public static PlayerCommand Create(IEnumerable<Grant> rewards, GrantContextType grantContextType) => new()
    {
        RewardGrants = new() { Rewards = { rewards }, GrantContextType = (int)grantContextType },
    };

    /// <summary>Grants rewards again that the player has already received. The cards of card packs are drawn again.</summary>
    public static PlayerCommand CreateAgain(IEnumerable<Grant> given, GrantContextType grantContextType) => Create(
        given.Select(grant => grant.GrantType == GrantType.AlbumCardPackGrant
            ? new Grant { GrantType = grant.GrantType, GrantSubjectId = grant.GrantSubjectId, GrantAmount = grant.GrantAmount }
            : grant),
        grantContextType);

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RewardGrants command.");
        // Return this list rather than Rewards, so that the caller sees the outcome of the
        // processing.
        var given = ServiceLocator.Grants.ProcessGrants(
            Rewards, player, now, new GrantContext((GrantContextType)GrantContextType));
        return PlayerCommandResult.OK(given);
    }
}
