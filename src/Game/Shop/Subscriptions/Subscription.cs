namespace Studio.Game;

/// <summary>One subscription that the player has bought.</summary>
public sealed partial class Subscription
{
    /// <summary>The player who holds it. A copy or a loaded record has none until the player's record is ready.</summary>
    public Player? Owner { get; internal set; }

    /// <summary>The product as the content knows it; null when it is gone.</summary>
    public IAPComponent? Configuration => Owner?.GetEntityTemplateById(EntityTemplateId)?.Components?.Iap;

    /// <summary>
    /// What the store of a device has to know of it. An older version of the game kept no terms: then they are the product's, and the first payment was
    /// made when the game heard of it, or when free days were over.
    /// </summary>
    internal StoreSubscription? Tell(string productId = "", string account = "")
    {
        if (Terms is { } terms)
        {
            return new(SubscriptionId, productId, account, terms.StartedOn.ToDateTime(), terms.FreeDays, terms.Days, terms.CancelledOn?.ToDateTime());
        }

        if (Configuration is not { SubscriptionDurationDays: > 0 and var days } || ExpiresOn?.ToDateTime() is not { } end)
        {
            return null;
        }

        double payments = FirstCreated is null ? 1 : Math.Max(Math.Round((end - FirstCreated.ToDateTime()).TotalDays / days), 1);
        return new(SubscriptionId, productId, account, end.AddDays(-days * payments), 0, days);
    }

    /// <summary>Takes over what another copy of the player's record knows of the same subscription.</summary>
    internal void JoinTerms(Subscription other)
    {
        if (other.Terms is not null)
        {
            Terms = Terms is null ? other.Terms.Clone() : SubscriptionTerms.Of(Tell()!.Join(other.Tell()!));
        }

        if (other.HasPayments)
        {
            Payments = Math.Max(Payments, other.Payments);
        }
    }
}
