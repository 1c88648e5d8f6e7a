/*
 * Run claims one tier per call: it checks the progress, grants the goal's rewards, then advances
 * the tier index and lowers the score if the tiers reset. FinishLastTier runs only once the index
 * has passed the last tier. A refused claim still returns OK, with an empty result.
 */
namespace Studio.Game;

/// <summary>Grants the rewards of the next tier, if the player has reached it. Grants nothing if there is no unclaimed tier.</summary>
public sealed partial class ClaimAchievementTierRewardsCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ClaimAchievementTierRewardsCommand>();

    public static PlayerCommand Create(int entityTemplateId) => new() { ClaimAchievementTierRewards = new() { EntityTemplateId = entityTemplateId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var result = PlayerCommandResult.OK();
        result.ClaimAchievementTierRewardsResult = new();
        if (player.GetEntityTemplateById(EntityTemplateId) is not { Components.Achievement: { } achievement } template
            || new AchievementProgress(player, template) is not { IsClaimable: true } progress)
        {
            _log.Warn($"There is nothing to claim for {EntityTemplateId}");
            return result;
        }

        // Both values are read before the state changes below, so that they belong to the tier
        // being claimed.
        var goal = progress.CurrentGoal;
        int goalScore = progress.CurrentGoalScore;
        var state = player.GetOrAddAchievementState(EntityTemplateId);
        var given = ServiceLocator.Grants.ProcessGrants(goal.Rewards.OfUse(player, now), player, now, new GrantContext(GrantContextType.Achievements));
        // The postfix increment stores the old index: claiming tier 1 leaves LastClaimedTierIndex
        // at 1 and TierIndex at 2.
        state.LastClaimedTierIndex = state.TierIndex++;
        if (achievement.TierReset)
        {
            // Points beyond the goal carry over: a score of 130 with a goal of 100 leaves 30.
            state.Score = Math.Max(state.Score - goalScore, 0);
        }

        if (state.TierIndex >= achievement.Tiers.Count)
        {
            FinishLastTier(player, achievement, state);
        }

        player.Flags[$"{EntityTemplateId}_trophyroom"] = 1;
        result.ClaimAchievementTierRewardsResult.Grants.Add(given.AllGrants);
        AchievementTierClaimedModelEvent.Raise(player, EntityTemplateId, given.AllGrants);
        return result;
    }

    private static void FinishLastTier(Player player, AchievementComponent achievement, AchievementState state)
    {
        if (achievement.AchievementGroupEtid != 0)
        {
            player.IncrementCounter($"{achievement.AchievementGroupEtid}_completed", 1);
        }

        // Starts again at the first tier, with -1 meaning that none is claimed. Without recycling,
        // TierIndex stays equal to the number of tiers.
        if (achievement.RecycleTiers)
        {
            state.TierIndex = 0;
            state.LastClaimedTierIndex = state.NextClaimableTierIndex = -1;
        }
    }
}
