namespace Studio.Game;

/// <summary>The device's shop for apps: it knows what costs what, takes the money, and remembers who paid for what.</summary>
public interface IStore
{
    /// <summary>Tells the store what the game sells, and the game what that costs where the player lives.</summary>
    /// <exception cref="StoreException">The store can't be reached, or sells nothing of it.</exception>
    Task<IReadOnlyList<StorePrice>> Connect(IReadOnlyList<StoreProduct> products);

    /// <summary>Asks the player to pay, and ends when they have answered.</summary>
    /// <param name="note">What the game wants to read when it delivers.</param>
    /// <exception cref="StoreException">Nothing was paid, or not yet.</exception>
    Task<StorePurchase> Purchase(string productId, string account, string note);

    /// <summary>What the account has paid for, and the game has not finished. The oldest comes first.</summary>
    IReadOnlyList<StorePurchase> GetUnfinished(string account);

    /// <summary>The buyer has the goods on this device: the product can be bought again. The store still keeps the payment.</summary>
    void MarkDelivered(string transactionId);

    /// <summary>What the purchase was for is kept for good: the store forgets it.</summary>
    void Finish(string transactionId);

    /// <summary>The days that a subscription costs nothing at first. An account has them once.</summary>
    int GetFreeDays(string productId, string account);

    /// <summary>All that the account has ever subscribed to, ended ones too.</summary>
    /// <param name="known">What the account's record knows of that. The store of this device learns from it what was bought, or ended, on another one.</param>
    /// <exception cref="StoreException">The store can't be reached.</exception>
    Task<IReadOnlyList<StoreSubscription>> GetSubscriptions(string account, params IEnumerable<StoreSubscription> known);

    /// <summary>The product of a subscription that the account has ordered, and whose payment hasn't arrived yet; null for none.</summary>
    string? FindOrderedSubscription(string account);

    /// <summary>Shows the player their subscriptions, also ordered ones, where they can end them.</summary>
    Task ShowSubscriptions(string account);

    /// <summary>The game knows an account by another name from now on: all that it has paid for is the other's.</summary>
    void MoveAccount(string from, string to);
}
