namespace Studio.Game;

/// <summary>To which advertisers outside the common framework the player has agreed, and which of them were named.</summary>
public sealed record AdditionalConsentData(int Version, int[] UserConsentedIds, int[] DisclosedIds);
