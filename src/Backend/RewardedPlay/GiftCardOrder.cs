namespace Studio.Backend;

/// <summary>An order to turn a player's balance into a gift card.</summary>
/// <param name="OrderId">The id of the order, which stays the same if the order is passed on again.</param>
/// <param name="Pennies">The value in US cents.</param>
/// <param name="CampaignId">The id if the player gets a choice of cards; otherwise empty.</param>
/// <param name="ProductId">The id if the player has chosen a single card; otherwise empty.</param>
internal sealed record GiftCardOrder(long OrderId, int Pennies, string Email, string FullName, string CampaignId, string ProductId);
