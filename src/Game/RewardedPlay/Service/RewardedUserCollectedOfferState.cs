namespace Studio.Game;

/// <summary>What became of an offer that is complete.</summary>
/// <param name="Ready">Its coins can be collected.</param>
/// <param name="Collected">The player has them, or the money for them.</param>
public sealed record RewardedUserCollectedOfferState(bool Ready, bool Collected);
