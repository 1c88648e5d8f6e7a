namespace Studio.Game;

/// <summary>One subscription that the player has bought.</summary>
public sealed partial class Subscription
{
    /// <summary>The player who holds it. A copy or a loaded record has none until the player's record is ready.</summary>
    public Player? Owner { get; internal set; }

    /// <summary>The product as the content knows it; null when it is gone.</summary>
    public IAPComponent? Configuration => Owner?.GetEntityTemplateById(EntityTemplateId)?.Components?.Iap;

    /// <summary>What the store of a device has to know of it. An older version of the game kept no terms: then they are the product's, and the last payment began the period.</summary>
    internal StoreSubscription? Tell(string productId, string account)
    {
        if (Terms is { } terms)
        {
            return new(SubscriptionId, productId, account, terms.StartedOn.ToDateTime(), terms.FreeDays, terms.Days, terms.CancelledOn?.ToDateTime());
        }

        return Configuration is { SubscriptionDurationDays: > 0 and var days } && ExpiresOn is { } end
            ? new(SubscriptionId, productId, account, end.ToDateTime().AddDays(-days), 0, days)
            : null;
    }
}
