using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// Changes to the player record that the achievement commands share.
public sealed partial class Player
{
    /// <summary>
    /// Counts an action of the player for achievements, goals and tasks. Called by the command that stores the action, so that both are always saved
    /// together.
    /// </summary>
    /// <param name="action">The type of action.</param>
    /// <param name="values">Details that the requirements of achievements can refer to.</param>
    /// <param name="increment">The amount of progress.</param>
    public void CountDeed(AchievementScoreActionType action, List<AchievementScoreValue>? values = null, int increment = 1)
    {
        NotePlay();
        ServiceLocator.Achievements.Count(this, action, values, increment);
    }

    internal void ScoreAchievement(int achievementEtid, int score)
    {
        var state = GetOrAddAchievementState(achievementEtid);
        state.Score += score;
        if (GetEntityTemplateById(achievementEtid)?.Components.Achievement?.EndOfDay is { } reset)
        {
            state.ResetAt = Timestamp.FromDateTime(GameTime.ToUtc(GameTime.NowToday.AddDays(reset.DayOffset + 1)));
        }

        AchievementScoredModelEvent.Raise(this, achievementEtid);
    }

    /// <summary>Resets an achievement's progress to the last goal that was reached.</summary>
    internal void ResetAchievementScore(int achievementEtid)
    {
        if (GetEntityTemplateById(achievementEtid) is not { Components.Achievement: not null } template)
        {
            return;
        }

        var state = GetOrAddAchievementState(achievementEtid);
        var progress = new AchievementProgress(this, template);
        state.Score = Enumerable.Range(0, progress.TierCount)
            .Select(tier => progress.GetGoalScore(progress.GetGoal(tier)))
            .LastOrDefault(goal => goal <= state.Score);
        AchievementScoreResetModelEvent.Raise(this, achievementEtid);
    }

    /// <summary>Returns the achievement's state, and creates it if necessary.</summary>
    internal AchievementState GetOrAddAchievementState(int achievementEtid)
    {
        if (!AchievementStates.TryGetValue(achievementEtid, out var state))
        {
            AchievementStates[achievementEtid] = state = new() { NotifTierIndex = -1, CreatedAt = Timestamp.FromDateTime(GameTime.Now) };
        }

        return state;
    }

    internal AchievementGroupState GetOrAddAchievementGroupState(int groupEtid)
    {
        if (!AchievementGroupStates.TryGetValue(groupEtid, out var state))
        {
            AchievementGroupStates[groupEtid] = state = new();
        }

        return state;
    }

    /// <summary>Resets achievements of a group, including claimed tiers.</summary>
    internal void BeginAchievements(IEnumerable<int> achievementEtids)
    {
        foreach (int etid in achievementEtids)
        {
            var state = GetOrAddAchievementState(etid);
            state.Score = 0;
            state.TierIndex = 0;
            state.NotifTierIndex = state.LastClaimedTierIndex = state.NextClaimableTierIndex = -1;
            state.LockedInTierGoals.Clear();
            if (GetEntityTemplateById(etid) is not { Components.Achievement: { } achievement } template)
            {
                continue;
            }

            if (achievement.LockTierGoals && achievement.Tiers.Count > 0)
            {
                state.LockedInTierGoals[0] = new AchievementProgress(this, template).GetGoalIndex(0);
            }

            Flags[AchievementsManager.SeenFlag(template)] = 0;
            if (achievement.ScoreAction?.Type == AchievementScoreActionType.OpenAppNewDay)
            {
                state.Score = 1;
            }
        }
    }
}
