namespace Studio.Backend;

/// <summary>A way to take the balance that stands for several gift cards.</summary>
/// <param name="Id">A partner's name for it.</param>
/// <param name="MinPennies">The least balance that it takes, in US cents.</param>
internal sealed record GiftCardCampaign(string Id, int MinPennies);
