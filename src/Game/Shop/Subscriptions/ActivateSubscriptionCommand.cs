namespace Studio.Game;

/// <summary>Records what the store says of a subscription: that it began, until when it is paid, or that it has ended.</summary>
public sealed partial class ActivateSubscriptionCommand : ISimpleCommand, ICommandUrgent, ICommandServerOnly
{
    private static readonly Logger _log = Logger.For<ActivateSubscriptionCommand>();

    /// <param name="expiresDate">The end of the paid time.</param>
    /// <param name="detailsKey">The plan of the subscriber's rewards; empty for the usual one.</param>
    /// <param name="subscriptionId">The store's name of the subscription, by which it is renewed.</param>
    /// <param name="payments">How often it was paid for in all; null where nobody tells.</param>
    /// <param name="terms">By which any device finds its end; null where nobody tells.</param>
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
