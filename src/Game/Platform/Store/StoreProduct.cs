namespace Studio.Game;

/// <summary>Something that the store sells for the game.</summary>
/// <param name="Id">The store's name for it.</param>
/// <param name="Title">What the player reads on the purchase sheet.</param>
/// <param name="Picture">The asset of its picture; empty for the app's own.</param>
/// <param name="Pennies">The list price in US cents.</param>
/// <param name="SubscriptionDays">How long one payment lasts; 0 for what is no subscription.</param>
/// <param name="FreeDays">Days before the first payment of a subscription.</param>
public sealed record StoreProduct(string Id, string Title, string Picture, int Pennies, int SubscriptionDays = 0, int FreeDays = 0)
{
    /// <summary>The subscription's group. Only one of a group is renewed: the last that was chosen.</summary>
    public string Group { get; init; } = "";
}
