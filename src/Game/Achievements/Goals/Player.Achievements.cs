using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// What the commands of achievements change.
public sealed partial class Player
{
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
