namespace Studio.Game;

/// <summary>The outside offers that have come for a place, in the service's order.</summary>
public sealed record MegaRewardsFetchedRewards(IReadOnlyList<MegaReward> Rewards, MegaRewardsPlacement Placement);
