namespace Studio.Game;

/// <summary>Records the state of a subscription as reported by the store: its start, the end of the paid period, or its end.</summary>
public sealed partial class ActivateSubscriptionCommand : ISimpleCommand, ICommandUrgent, ICommandServerOnly
{
    private static readonly Logger _log = Logger.For<ActivateSubscriptionCommand>();

    /// <param name="expiresDate">The end of the paid period.</param>
    /// <param name="detailsKey">The key of the subscriber's reward plan, or empty for the default one.</param>
    /// <param name="subscriptionId">The store's id of the subscription, which is used to recognize renewals.</param>
    /// <param name="payments">The total number of payments, or null if unknown.</param>
    /// <param name="terms">The data from which every device can calculate the end of the subscription, or null if unknown.</param>
    public static PlayerCommand Create(
        int etid, DateTime expiresDate, string detailsKey, string subscriptionId = "", int? payments = null, SubscriptionTerms? terms = null)
    {
        var command = new ActivateSubscriptionCommand
        {
            EntityTemplateId = etid,
            ExpiresTime = new DateTimeOffset(expiresDate).ToUnixTimeSeconds(),
            SubscriptionDetailsKey = detailsKey,
            SubscriptionId = subscriptionId,
            Terms = terms,
        };
        if (payments is { } count)
        {
            command.Payments = count;
        }

        return new() { ActivateSubscriptionCommand = command };
    }

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"The subscription to {EntityTemplateId} is paid until {ExpiresTime}");
        if (player.Subscriptions is null)
        {
            player.Subscriptions = new();
            player.Subscriptions.Init(player);
        }

        bool wasActive = player.IsSubscriptionActive;
        var subscription = player.Subscriptions.ActivateSubscription(
            EntityTemplateId, ExpiresTime, SubscriptionDetailsKey, SubscriptionId, now, HasPayments ? Payments : null, Terms);
        player.Subscriptions.End(subscription, now);
        if (player.IsSubscriptionActive != wasActive)
        {
            player.NotifySubscriptionStatusChanged();
        }

        var result = PlayerCommandResult.OK();
        result.ActivateSubscriptionResult = new() { Subscription = subscription };
        return result;
    }
}
