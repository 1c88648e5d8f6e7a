namespace Studio.Game;

/// <summary>Sells products for money.</summary>
public interface IIAPManager
{
    /// <summary>Prepares what must be available before other managers are created.</summary>
    void PreInit();

    /// <summary>Connects to the store and loads its products. This may take any amount of time.</summary>
    Task<bool> Init();

    /// <summary>Buys a product and grants its contents.</summary>
    /// <param name="location">Where in the game it was bought, for analytics.</param>
    /// <param name="purchaseGrants">Additional grants.</param>
    /// <param name="order">
    /// Further effects of the purchase, such as ending an offer. They are applied together with the grants, even if the payment is delayed.
    /// </param>
    Task<PurchaseResult> PurchaseConsumable(EntityTemplate et, string location, List<Grant>? purchaseGrants = null, PurchaseOrder? order = null);

    /// <summary>Buys a subscription. Returns true if it is active.</summary>
    Task<bool> PurchaseSubscription(EntityTemplate et, string location);

    /// <summary>Returns the product, or null if this store doesn't sell it.</summary>
    EntityTemplate? GetPurchaseableItem(int entityTemplateId);

    List<EntityTemplate> GetPurchaseableSubscriptions(string groupId);

    /// <summary>Returns the subscription that the player has ordered but not paid yet, or null if there is none.</summary>
    EntityTemplate? FindOrderedSubscription();

    /// <summary>Restores the purchases of the account.</summary>
    Task<bool> RecoverPurchases();

    /// <summary>Shows the player's subscriptions in the store, where they can be cancelled.</summary>
    Task ManageSubscriptions();

    /// <summary>True if the store has reported its products and prices.</summary>
    bool HasCompletedLoading { get; }

    /// <summary>Completes when the store has responded.</summary>
    Task<bool> CompletionPromise { get; }
}
