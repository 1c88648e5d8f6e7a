namespace Studio.Game;

/// <summary>Defines what a daily bonus grants. The state is null if the player has none yet.</summary>
public interface IDailyBonusImplementation
{
    /// <summary>Returns true if the state is outdated and must be renewed.</summary>
    bool IsUpdateRequired(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime);

    DailyBonusState Init(EntityTemplate template, Player player, IDailyBonusClaimPolicy policy, DateTime currentTime);

    void Update(EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, DateTime currentTime);

    /// <summary>Grants the reward and returns it. Returns an empty list if no claim is due, for example after a double tap.</summary>
    List<Grant> ClaimReward(
        EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, Grant? claimed, DateTime currentTime, int claimedIndex);

    bool CanClaimFreeReward(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime);

    int GetNumClaimableRewards(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime);

    bool CanClaimAnyReward(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime) =>
        GetNumClaimableRewards(template, player, state, policy, currentTime) > 0;

    TimeSpan TimeRemainingToNextClaim(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime)
    {
        if (state?.StateGenerationDate is null)
        {
            return TimeSpan.Zero;
        }

        var left = policy.NextClaimDate(template, player, currentTime) - currentTime;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }
}
