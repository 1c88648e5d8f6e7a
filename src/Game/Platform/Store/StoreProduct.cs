namespace Studio.Game;

/// <summary>A product that the store sells for the game.</summary>
/// <param name="Id">The store's id of the product.</param>
/// <param name="Title">The title on the purchase sheet.</param>
/// <param name="Picture">The asset of its picture, or empty for the app icon.</param>
/// <param name="Pennies">The list price in US cents.</param>
/// <param name="SubscriptionDays">The billing period of a subscription in days, or 0 for other products.</param>
/// <param name="FreeDays">The length of the free trial of a subscription.</param>
public sealed record StoreProduct(string Id, string Title, string Picture, int Pennies, int SubscriptionDays = 0, int FreeDays = 0)
{
    /// <summary>The group of the subscription. Only the latest chosen subscription of a group is renewed.</summary>
    public string Group { get; init; } = "";
}
