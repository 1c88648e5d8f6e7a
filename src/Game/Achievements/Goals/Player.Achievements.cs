using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// What the commands of achievements change.
public sealed partial class Player
{
    /// <summary>
    /// Counts something that the player has done for achievements, goals and tasks. The command that writes it down calls this, so that
    /// no save has one without the other, whatever the player does next.
    /// </summary>
    /// <param name="action">What was done.</param>
    /// <param name="values">The circumstances that achievements can ask for.</param>
    /// <param name="increment">How much it counts.</param>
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

    /// <summary>Takes an achievement back to the last goal that it has reached.</summary>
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

    /// <summary>Makes the state when there is none.</summary>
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

    /// <summary>Begins achievements of a group anew, whatever was reached before.</summary>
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
