namespace Studio.Game;

/// <summary>The store has not sold anything, or can't.</summary>
public sealed class StoreException(string reason, string message = "") : Exception(message.Length > 0 ? message : reason)
{
    public const string UserCancelled = nameof(UserCancelled);
    public const string PaymentDeclined = nameof(PaymentDeclined);
    public const string PaymentPending = nameof(PaymentPending);
    public const string ExistingPurchasePending = nameof(ExistingPurchasePending);
    public const string ProductUnavailable = nameof(ProductUnavailable);
    public const string PurchasingUnavailable = nameof(PurchasingUnavailable);
    public const string NoProductsAvailable = nameof(NoProductsAvailable);

    /// <summary>Why it failed, in one word, for the game's rules and for statistics.</summary>
    public string Reason { get; } = reason;
}
