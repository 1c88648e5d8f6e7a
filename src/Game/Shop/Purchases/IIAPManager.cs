namespace Studio.Game;

/// <summary>The store in which products are bought for money.</summary>
public interface IIAPManager
{
    /// <summary>What must be ready before other managers are made.</summary>
    void PreInit();

    /// <summary>Connects the store and loads its products, which may take as long as it likes.</summary>
    Task<bool> Init();

    /// <summary>Buys a product and gives what is in it.</summary>
    /// <param name="location">Names the place in statistics.</param>
    /// <param name="purchaseGrants">Given on top.</param>
    /// <param name="order">What else hangs on the payment, as the end of an offer does. It happens with the grants, however late they come.</param>
    Task<PurchaseResult> PurchaseConsumable(EntityTemplate et, string location, List<Grant>? purchaseGrants = null, PurchaseOrder? order = null);

    /// <summary>True when the subscription runs.</summary>
    Task<bool> PurchaseSubscription(EntityTemplate et, string location);

    /// <summary>The product if this store sells it.</summary>
    EntityTemplate? GetPurchaseableItem(int entityTemplateId);

    List<EntityTemplate> GetPurchaseableSubscriptions(string groupId);

    /// <summary>The subscription that the player has ordered, and whose payment hasn't arrived yet; null for none.</summary>
    EntityTemplate? FindOrderedSubscription();

    /// <summary>Brings back what the account has paid for.</summary>
    Task<bool> RecoverPurchases();

    /// <summary>Shows the player what he subscribes to at the store, where he can end it.</summary>
    Task ManageSubscriptions();

    /// <summary>The store has told its products and prices.</summary>
    bool HasCompletedLoading { get; }

    /// <summary>Ends when the store has answered.</summary>
    Task<bool> CompletionPromise { get; }
}
