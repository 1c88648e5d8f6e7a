namespace Studio.Game;

/// <summary>The advertisers outside the common consent framework: those the player has agreed to, and those that were disclosed.</summary>
public sealed record AdditionalConsentData(int Version, int[] UserConsentedIds, int[] DisclosedIds);
