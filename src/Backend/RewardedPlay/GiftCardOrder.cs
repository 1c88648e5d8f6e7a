namespace Studio.Backend;

/// <summary>A player's balance that is to become a gift card.</summary>
/// <param name="OrderId">The same each time the order is passed on.</param>
/// <param name="Pennies">Its worth in US cents.</param>
/// <param name="CampaignId">For a choice of cards; otherwise empty.</param>
/// <param name="ProductId">For a single card; otherwise empty.</param>
internal sealed record GiftCardOrder(long OrderId, int Pennies, string Email, string FullName, string CampaignId, string ProductId);
