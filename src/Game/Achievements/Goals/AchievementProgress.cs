namespace Studio.Game;

/// <summary>A read-only view of a player's progress with one achievement.</summary>
public readonly record struct AchievementProgress(Player Player, EntityTemplate Achievement)
{
    private static readonly Logger _log = Logger.For(typeof(AchievementProgress));

    /// <summary>Null until the player has made progress.</summary>
    public AchievementState? State => Player.AchievementStates.GetValueOrDefault(Achievement.EntityTemplateId);

    public AchievementComponent Component => Achievement.Components.Achievement;

    public int Score => State?.Score ?? 0;

    /// <summary>The index of the next tier to claim. Equals <see cref="TierCount"/> once all tiers are claimed.</summary>
    public int TierIndex => State?.TierIndex ?? 0;

    public int TierCount => Component.Tiers.Count;

    public bool IsComplete => TierIndex >= TierCount;

    public bool IsClaimable => !IsComplete && Score >= CurrentGoalScore;

    /// <summary>The index of the highest tier that the score reaches. If there is none to claim, the index of the last claimed tier.</summary>
    public int MaxClaimableTierIndex
    {
        get
        {
            int threshold = 0;
            for (int tier = TierIndex; tier < TierCount; tier++)
            {
                int goal = GetGoalScore(GetGoal(tier));
                threshold = Component.TierReset ? threshold + goal : goal;
                if (threshold > Score)
                {
                    return tier - 1;
                }
            }

            return TierCount - 1;
        }
    }

    /// <summary>The goal of the next tier to claim, or of the last tier if all are claimed.</summary>
    public AchievementTierGoal CurrentGoal => GetGoal(Math.Min(TierIndex, TierCount - 1));

    /// <summary>The goal of the highest tier that the score reaches.</summary>
    public AchievementTierGoal ReachedGoal => GetGoal(Math.Max(MaxClaimableTierIndex, 0));

    public int CurrentGoalScore => GetGoalScore(CurrentGoal);

    /// <summary>The maximum score. More points would have no effect.</summary>
    public int MaxScore
    {
        get
        {
            var progress = this;
            return Component.TierReset
                ? Enumerable.Range(TierIndex, Math.Max(TierCount - TierIndex, 0)).Sum(tier => progress.GetGoalScore(progress.GetGoal(tier)))
                : GetGoalScore(GetGoal(TierCount - 1));
        }
    }

    public AchievementTierGoal GetGoal(int tier) => Component.Tiers[tier].Goals[Math.Max(GetGoalIndex(tier), 0)];

    /// <summary>
    /// Returns the index of the goal that was fixed for the tier, or of the first one whose requirements the player meets. Returns -1 if there is
    /// none.
    /// </summary>
    public int GetGoalIndex(int tier)
    {
        var goals = Component.Tiers[tier].Goals;
        if (State?.LockedInTierGoals.TryGetValue(tier, out int chosen) == true && chosen < goals.Count)
        {
            return chosen;
        }

        for (int i = 0; i < goals.Count; i++)
        {
            if (goals[i].Requirements.Count == 0 || ServiceLocator.Requirements.CheckRequirements(goals[i].Requirements, Player, GameTime.Now))
            {
                return i;
            }
        }

        _log.Error($"Could not find a goal for tier {tier} in {ET.GetName(Achievement)}, returning first one");
        return -1;
    }

    public int GetGoalScore(AchievementTierGoal goal) => Component.FollowsEngagement
        ? Player.GetValueModifiedByEngagement(
            goal.Score, Achievement.EntityTemplateId, Achievement.Components.EngagementMod?.Key is { Length: > 0 } key ? key : "ach")
        : goal.Score;

    /// <summary>Returns a description of the next tier's goal.</summary>
    public string Describe() => Describe(CurrentGoal);

    public string Describe(AchievementTierGoal goal)
    {
        if (Component.Presentation?.Description is not { Key.Length: > 0 } description)
        {
            return "";
        }

        int score = GetGoalScore(goal);
        var values = new Dictionary<string, string> { ["score"] = StringUtils.FormatNumber(score) };
        if (goal.ScoreDesc is { Key.Length: > 0 } scoreDescription)
        {
            values["score_desc"] = Loc.alize(scoreDescription);
        }

        return Loc.alize(description.Sheet, score > 1 ? description.Key : description.Key + "_singular", values);
    }
}
