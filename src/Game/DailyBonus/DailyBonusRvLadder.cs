using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>A free gift every few hours, and a ladder of gifts for one video each, which begins anew some time after its first one.</summary>
public sealed partial class DailyBonusRvLadder : IDailyBonusImplementation, IDailyBonusClientImplementation
{
    /// <summary>Claims the free gift in place of a rung.</summary>
    public const int FreeIndex = -1;

    /// <summary>The dialog has room for so many rungs.</summary>
    public const int MostSteps = 5;

    /// <summary>Puts the player before the first rung.</summary>
    public static void ResetState(DailyBonusState state, DateTime currentTime)
    {
        if (state.RvLadder is null)
        {
            state.RvLadder = new();
            state.StateGenerationDate = Timestamp.FromDateTime(currentTime);
        }

        state.RvLadder.LastRvLadderIndexClaimed = -1;
    }

    /// <summary>When the ladder begins anew; null while nobody has begun it.</summary>
    public DateTime? ResetsAt(DailyBonusState? state) =>
        state?.RvLadder is { LastRvLadderIndexClaimed: >= 0 } ladder ? ladder.FirstRvLadderClaimedAt.ToDateTime().AddSeconds(RvLadderResetSeconds) : null;

    public bool IsUpdateRequired(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime) =>
        state?.RvLadder is null || currentTime > ResetsAt(state);

    public DailyBonusState Init(EntityTemplate template, Player player, IDailyBonusClaimPolicy policy, DateTime currentTime)
    {
        var state = new DailyBonusState();
        ResetState(state, currentTime);
        return state;
    }

    public void Update(EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, DateTime currentTime) => ResetState(state, currentTime);

    /// <summary>Pays the free gift when it is due, and only the rung after the last one.</summary>
    public List<Grant> ClaimReward(
        EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, Grant? claimed, DateTime currentTime, int claimedIndex)
    {
        if (state.RvLadder is not { } ladder)
        {
            return [];
        }

        Grant reward;
        if (claimedIndex == FreeIndex && CanClaimFreeReward(template, player, state, policy, currentTime))
        {
            reward = FreeReward;
            state.LastClaimDate = Timestamp.FromDateTime(currentTime);
        }
        else if (claimedIndex >= 0 && claimedIndex == ladder.LastRvLadderIndexClaimed + 1 && claimedIndex < RvRewardLadder.Count)
        {
            reward = RvRewardLadder[claimedIndex];
            ladder.LastRvLadderIndexClaimed = claimedIndex;
            if (claimedIndex == 0)
            {
                ladder.FirstRvLadderClaimedAt = Timestamp.FromDateTime(currentTime);
            }
        }
        else
        {
            return [];
        }

        return ServiceLocator.Grants.ProcessGrants([reward], player, currentTime, new GrantContext(GrantContextType.DailyBonusRvLadderFree)).Given;
    }

    public bool CanClaimFreeReward(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime) =>
        state?.RvLadder is not null && policy.NextClaimDate(template, player, currentTime) <= currentTime;

    /// <summary>The free gift and all rungs that are left. There are none for who has refused the videos that lead up them.</summary>
    public int GetNumClaimableRewards(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime) =>
        state?.RvLadder is { } ladder
            ? (SpawnRewardedVideo.IsPossible ? Math.Max(0, RvRewardLadder.Count - 1 - ladder.LastRvLadderIndexClaimed) : 0) + (CanClaimFreeReward(template, player, state, policy, currentTime) ? 1 : 0)
            : 0;

    public void ScheduleNotifications(EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, DateTime currentTime)
    {
        var next = policy.NextClaimDate(template, player, currentTime);
        if (next > currentTime)
        {
            ServiceLocator.LocalNotifs.ScheduleLocalNotification(next, Loc.alize(LocalizationSheet.Notifications, "daily_bonus_rv_ladder_ready"));
        }
    }
}
