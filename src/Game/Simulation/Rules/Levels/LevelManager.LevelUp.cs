/*
 * Spends collected experience on levels and stores their rewards as unseen grants, which
 * AcknowledgeLevelUpCommand gives later. DoLevelUp runs after LevelUpIfPossible has checked that
 * the player has a state for the track and isn't at its top. FlattenLevelUpGrants keeps the stored
 * list short when several levels pile up.
 */
namespace Studio.Game;

public sealed partial class LevelManager
{
    /// <summary>Raises the player's level as far as the experience allows, and notifies listeners once.</summary>
    public void DoLevelUp(Player player, int levelConfigId, int curLevel, LevelComponent levelConfig, DateTime currTime)
    {
        // Throws if the track has no state yet. The current level passed in must equal the stored
        // index, because both are counted up side by side.
        var state = player.LevelState[levelConfigId];
        int startLevel = curLevel;
        // Experience counts from the last level, as each threshold is subtracted. With thresholds
        // of 100 and 150 for the next two levels, 270 experience gives both and leaves 20.
        while (curLevel + 1 < levelConfig.Levels.Count && state.XpInLevel >= levelConfig.Levels[curLevel + 1].Threshold)
        {
            var next = levelConfig.Levels[++curLevel];
            state.LevelIndex++;
            state.XpInLevel -= next.Threshold;
            state.UnseenGrants.Add(next.Rewards);
            if (state.UnseenGrants.Count > kMaxGrantsBeforeFlatten)
            {
                // Merge before clearing, because the merged list is built from the stored one.
                var flattened = FlattenLevelUpGrants(state.UnseenGrants);
                state.UnseenGrants.Clear();
                state.UnseenGrants.Add(flattened);
            }
        }

        if (curLevel == startLevel)
        {
            return;
        }

        LevelUpModelEvent.Raise(player, levelConfigId);
        // Sets the score currency to the player level by granting the difference: level 12 with a
        // balance of 10 grants 2.
        int synced = player.GetResourceValue(KnownETs.ScoreCurrency, currTime, includeExpiring: true);
        player.GrantResource(
            KnownETs.ScoreCurrency, player.PlayerLevel - synced, currTime, new GrantContext(GrantContextType.LevelSyncing));
        ServiceLocator.GameProfileManager.UpdateProfileMeta(force: true).WrapErrors();
        ServiceLocator.GameLeaderboard.UpdateValidWordSubmittedAndProgressionScore().WrapErrors();
    }

    /// <summary>
    /// Combines grants of the same resource, and of the same expiring resource with the same lifetime. Returns them after all other grants.
    /// </summary>
    public List<Grant> FlattenLevelUpGrants(IList<Grant> grants)
    {
        List<Grant> resources = [], others = [];
        GrantManager.GetFlattenedGrants(grants, resources, others);
        // Amounts of 1 and 2 that both last 60 seconds become 3, while one lasting 300 seconds
        // stays separate. The second grouping only places the lifetimes of a resource next to each
        // other.
        var expiring = others.Where(IsExpiring)
            .GroupBy(g => (g.GrantSubjectId, g.ExpiringSeconds))
            .Select(same => new Grant
            {
                GrantType = GrantType.ExpiringResourceGrant,
                GrantSubjectId = same.Key.GrantSubjectId,
                GrantAmount = same.Sum(g => g.GrantAmount),
                ExpiringSeconds = same.Key.ExpiringSeconds,
            })
            .GroupBy(g => g.GrantSubjectId)
            .SelectMany(g => g);
        return [.. others.Where(g => !IsExpiring(g)), .. resources, .. expiring];

        static bool IsExpiring(Grant grant) => grant.GrantType == GrantType.ExpiringResourceGrant;
    }
}
