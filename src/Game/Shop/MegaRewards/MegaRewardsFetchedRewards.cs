namespace Studio.Game;

/// <summary>The partner offers loaded for a placement, in the order given by the service.</summary>
public sealed record MegaRewardsFetchedRewards(IReadOnlyList<MegaReward> Rewards, MegaRewardsPlacement Placement);
