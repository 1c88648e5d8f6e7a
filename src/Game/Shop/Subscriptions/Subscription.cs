namespace Studio.Game;

/// <summary>One subscription that the player has bought.</summary>
public sealed partial class Subscription
{
    /// <summary>The player who holds it. A copy or a loaded record has none until the player's record is ready.</summary>
    public Player? Owner { get; internal set; }

    /// <summary>The product as the content knows it; null when it is gone.</summary>
    public IAPComponent? Configuration => Owner?.GetEntityTemplateById(EntityTemplateId)?.Components?.Iap;

    /// <summary>Takes over what another copy of the player's record knows of the same subscription.</summary>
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
