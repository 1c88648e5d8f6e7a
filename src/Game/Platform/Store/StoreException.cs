namespace Studio.Game;

/// <summary>Thrown if a purchase failed or the store is unavailable.</summary>
public sealed class StoreException(string reason, string message = "") : Exception(message.Length > 0 ? message : reason)
{
    public const string UserCancelled = nameof(UserCancelled);
    public const string PaymentDeclined = nameof(PaymentDeclined);
    public const string PaymentPending = nameof(PaymentPending);
    public const string ExistingPurchasePending = nameof(ExistingPurchasePending);
    public const string ProductUnavailable = nameof(ProductUnavailable);
    public const string PurchasingUnavailable = nameof(PurchasingUnavailable);
    public const string NoProductsAvailable = nameof(NoProductsAvailable);

    /// <summary>The reason as a constant, for the game's logic and analytics.</summary>
    public string Reason { get; } = reason;
}
