namespace Studio.Backend;

/// <summary>A way to spend the balance that offers a choice of gift cards.</summary>
/// <param name="Id">The partner's id for it.</param>
/// <param name="MinPennies">The minimum balance, in US cents.</param>
internal sealed record GiftCardCampaign(string Id, int MinPennies);
