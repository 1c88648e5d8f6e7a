namespace Studio.Game;

/// <summary>The state of a completed offer.</summary>
/// <param name="Ready">True if its coins can be collected.</param>
/// <param name="Collected">True if its coins have been collected.</param>
public sealed record RewardedUserCollectedOfferState(bool Ready, bool Collected);
