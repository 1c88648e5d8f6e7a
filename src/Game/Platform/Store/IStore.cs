namespace Studio.Game;

/// <summary>The app store of the device. It knows the prices, takes payments and remembers purchases.</summary>
public interface IStore
{
    /// <summary>Registers the game's products with the store, and returns their prices in the player's country.</summary>
    /// <exception cref="StoreException">The store can't be reached, or sells none of these products.</exception>
    Task<IReadOnlyList<StorePrice>> Connect(IReadOnlyList<StoreProduct> products);

    /// <summary>Asks the player to pay. Completes when they have answered.</summary>
    /// <param name="note">Data that is stored with the purchase, for the game to read on delivery.</param>
    /// <exception cref="StoreException">Nothing was paid, or the payment is still pending.</exception>
    Task<StorePurchase> Purchase(string productId, string account, string note);

    /// <summary>Returns the account's paid purchases that the game hasn't finished, oldest first.</summary>
    IReadOnlyList<StorePurchase> GetUnfinished(string account);

    /// <summary>
    /// Records that the buyer has received the goods on this device, so that the product can be bought again. The store keeps the payment.
    /// </summary>
    void MarkDelivered(string transactionId);

    /// <summary>Deletes a payment from the store. Call this only after the purchased goods have been saved permanently.</summary>
    void Finish(string transactionId);

    /// <summary>Returns the length of the free trial of a subscription in days. Each account can only use it once.</summary>
    int GetFreeDays(string productId, string account);

    /// <summary>Returns all subscriptions of the account, including ended ones.</summary>
    /// <param name="known">
    /// The subscriptions in the player record. The store on this device learns from them what was bought or cancelled on other devices.
    /// </param>
    /// <exception cref="StoreException">The store can't be reached.</exception>
    Task<IReadOnlyList<StoreSubscription>> GetSubscriptions(string account, params IEnumerable<StoreSubscription> known);

    /// <summary>Returns the product of a subscription that was ordered but not paid yet, or null if there is none.</summary>
    string? FindOrderedSubscription(string account);

    /// <summary>Shows the player's subscriptions, including ordered ones, so that they can cancel them.</summary>
    Task ShowSubscriptions(string account);

    /// <summary>Transfers all purchases to another account id, when the game has changed the id of the account.</summary>
    void MoveAccount(string from, string to);
}
