namespace Studio.Game;

/// <summary>A subscription that the player has bought.</summary>
public sealed partial class Subscription
{
    /// <summary>The subscriber. Null for copies and loaded data until <see cref="SubscriptionState.Init"/> was called.</summary>
    public Player? Owner { get; internal set; }

    /// <summary>The product in the content, or null if it no longer exists.</summary>
    public IAPComponent? Configuration => Owner?.GetEntityTemplateById(EntityTemplateId)?.Components?.Iap;

    /// <summary>Merges the terms with those in another copy of the player record.</summary>
    internal void JoinTerms(Subscription other)
    {
        if (other.Terms is not null)
        {
            Terms = Terms is null ? other.Terms.Clone() : SubscriptionTerms.Of(Terms.ToStore().Join(other.Terms.ToStore()));
        }

        if (other.HasPayments)
        {
            Payments = Math.Max(Payments, other.Payments);
        }
    }
}
