namespace Studio.Game;

/// <summary>The store in which products are bought for money.</summary>
public interface IIAPManager
{
    /// <summary>What must be ready before other managers are made.</summary>
    void PreInit();

    /// <summary>Connects the store and loads its products, which may take as long as it likes.</summary>
    Task<bool> Init();

    /// <summary>Buys a product; <paramref name="location"/> names the place in statistics, <paramref name="purchaseGrants"/> comes on top.</summary>
    Task<PurchaseResult> PurchaseConsumable(EntityTemplate et, string location, List<Grant>? purchaseGrants = null);

    /// <summary>True when the subscription runs.</summary>
    Task<bool> PurchaseSubscription(EntityTemplate et, string location);

    /// <summary>The product if this store sells it.</summary>
    EntityTemplate? GetPurchaseableItem(int entityTemplateId);

    List<EntityTemplate> GetPurchaseableSubscriptions(string groupId);

    /// <summary>Brings back what the account has bought before.</summary>
    Task<bool> RecoverPurchases();

    /// <summary>The store has told its products and prices.</summary>
    bool HasCompletedLoading { get; }

    /// <summary>Ends when the store has answered.</summary>
    Task<bool> CompletionPromise { get; }
}
