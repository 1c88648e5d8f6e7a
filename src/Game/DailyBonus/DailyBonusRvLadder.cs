using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// A free gift every few hours, and a ladder of gifts that each cost one video. The ladder resets some time after its first gift was claimed.
/// </summary>
public sealed partial class DailyBonusRvLadder : IDailyBonusImplementation, IDailyBonusClientImplementation
{
    /// <summary>The index for claiming the free gift instead of a step.</summary>
    public const int FreeIndex = -1;

    /// <summary>The dialog has space for this many steps.</summary>
    public const int MostSteps = 5;

    /// <summary>Resets the ladder to its first step.</summary>
    public static void ResetState(DailyBonusState state, DateTime currentTime)
    {
        if (state.RvLadder is null)
        {
            state.RvLadder = new();
            state.StateGenerationDate = Timestamp.FromDateTime(currentTime);
        }

        state.RvLadder.LastRvLadderIndexClaimed = -1;
    }

    /// <summary>Returns when the ladder resets, or null if the player hasn't claimed any step.</summary>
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

    /// <summary>Grants the free gift if it is due, or the next step of the ladder. Other steps can't be claimed.</summary>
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

    /// <summary>Counts the free gift and the remaining steps. The steps don't count for players who have declined rewarded videos.</summary>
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
