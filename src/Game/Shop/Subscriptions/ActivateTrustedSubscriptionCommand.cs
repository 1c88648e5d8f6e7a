/*
 * Packs the product, store id, end date and plan key of a subscription into a player command.
 * Running it leaves the player untouched: it writes one log line with the product's id and reports
 * success.
 */
namespace Studio.Game;

/// <summary>Logs a subscription that was confirmed by another service. It changes nothing, because only the store's information counts.</summary>
public sealed partial class ActivateTrustedSubscriptionCommand : ISimpleCommand, ICommandUrgent, ICommandServerOnly
{
    private static readonly Logger _log = Logger.For<ActivateTrustedSubscriptionCommand>();

    /// <summary>
    /// The end date must be in UTC, because Timestamp.FromDateTime throws an ArgumentException for
    /// a DateTime of another kind.
    /// </summary>
    public static PlayerCommand Create(int entityTemplate, string subscriptionId, DateTime expiresDate, string subscriptionDetailsKey) => new()
    {
        ActivateTrustedSubscriptionCommand = new()
        {
            EntityTemplateId = entityTemplate,
            SubscriptionId = subscriptionId,
            SubscriptionExpiresDate = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(expiresDate),
            SubscriptionDetailsKey = subscriptionDetailsKey,
        },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"The subscription to {EntityTemplateId} was confirmed elsewhere");
        return PlayerCommandResult.OK();
    }
}
