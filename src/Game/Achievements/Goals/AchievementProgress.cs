namespace Studio.Game;

/// <summary>Where a player stands with one achievement. It changes nothing.</summary>
public readonly record struct AchievementProgress(Player Player, EntityTemplate Achievement)
{
    private static readonly Logger _log = Logger.For(typeof(AchievementProgress));

    /// <summary>Null until something has happened.</summary>
    public AchievementState? State => Player.AchievementStates.GetValueOrDefault(Achievement.EntityTemplateId);

    public AchievementComponent Component => Achievement.Components.Achievement;

    public int Score => State?.Score ?? 0;

    /// <summary>The next tier to claim; as many as there are tiers when all is done.</summary>
    public int TierIndex => State?.TierIndex ?? 0;

    public int TierCount => Component.Tiers.Count;

    public bool IsComplete => TierIndex >= TierCount;

    public bool IsClaimable => !IsComplete && Score >= CurrentGoalScore;

    /// <summary>The highest tier that the score reaches; the one before the next to claim when it reaches none.</summary>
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

    /// <summary>The goal of the tier that the player works on, or of the last one.</summary>
    public AchievementTierGoal CurrentGoal => GetGoal(Math.Min(TierIndex, TierCount - 1));

    /// <summary>The goal of the highest tier that the score reaches.</summary>
    public AchievementTierGoal ReachedGoal => GetGoal(Math.Max(MaxClaimableTierIndex, 0));

    public int CurrentGoalScore => GetGoalScore(CurrentGoal);

    /// <summary>What counts at most: beyond it there is nothing to reach.</summary>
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

    /// <summary>The goal that was chosen for the tier, or the first one that suits the player; -1 when none does.</summary>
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

    /// <summary>What is to be done for the next tier.</summary>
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
