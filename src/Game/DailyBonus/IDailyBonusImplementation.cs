namespace Studio.Game;

/// <summary>What a daily bonus gives. The state is null for a player who has none yet.</summary>
public interface IDailyBonusImplementation
{
    /// <summary>The state belongs to an earlier period.</summary>
    bool IsUpdateRequired(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime);

    DailyBonusState Init(EntityTemplate template, Player player, IDailyBonusClaimPolicy policy, DateTime currentTime);

    void Update(EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, DateTime currentTime);

    /// <summary>Pays and tells what was paid: nothing where the claim isn't due, as after a second tap.</summary>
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
