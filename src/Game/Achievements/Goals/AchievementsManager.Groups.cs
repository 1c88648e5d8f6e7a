namespace Studio.Game;

// Goals and tasks come for a while and make room for others.
public sealed partial class AchievementsManager
{
    private const int DaysAhead = 4;

    /// <summary>Gives the player what is due in each group. What was reached until then is paid first.</summary>
    public async Task RefreshGroups()
    {
        foreach (var group in AchievementGroups)
        {
            var state = group.State;
            if (!group.IsOpen)
            {
                if (state is not null)
                {
                    await EnqueueAll([.. PayReached(group), RemoveAchievementGroupStateCommand.Create(group.Etid)]);
                }
            }
            else if (group.Component.GroupDuration > 0 && IsDue(group, state))
            {
                await RefreshGroup(group);
            }
        }
    }

    /// <summary>When the player gets other achievements of the group.</summary>
    public static DateTime GetNextGroupAchievementStartTime(AchievementGroup group)
    {
        if (group.ActiveAchievementEtids.Count > 0)
        {
            return group.State!.RefreshTimestamp.ToDateTime();
        }

        var cycle = new AchievementGroupCycle(group.Component, GameTime.Now);
        return cycle.SlotEnd < cycle.End ? cycle.SlotEnd : cycle.Next;
    }

    public AchievementGroup? GetAchievementGroup(int groupEtid, bool checkRequirements)
    {
        var group = AchievementGroups.Find(group => group.Etid == groupEtid);
        return checkRequirements && group?.IsOpen != true ? null : group;
    }

    /// <summary>Reminds the player of new goals, at the same time on the next days.</summary>
    public void ScheduleLocalNotifications()
    {
        if (!IsEnabled)
        {
            return;
        }

        foreach (var group in AchievementGroups.Where(group => group.Component.DailyNotifTriggerOffset > 0 && group.IsOpen))
        {
            var component = group.Component;
            int spread = GameApp.Current.Random.Next(-component.NotifRandomTime, component.NotifRandomTime + 1);
            var day = component.NotifLocalTime ? GameTime.NowToday : GameTime.Now.Date;
            for (int planned = 0, ahead = 1; planned < DaysAhead && ahead < 60; ahead++)
            {
                var time = day.AddDays(ahead).AddSeconds(component.DailyNotifTriggerOffset + spread);
                var utc = component.NotifLocalTime ? GameTime.ToUtc(time) : DateTime.SpecifyKind(time, DateTimeKind.Utc);
                if (utc < new AchievementGroupCycle(component, utc).End)
                {
                    ServiceLocator.LocalNotifs.ScheduleLocalNotification(
                        utc, Loc.alize(component.DailyNotif), "", "", LocalNotifManager.StatsDailyAchievements, "new", "");
                    planned++;
                }
            }
        }
    }

    private static bool IsDue(AchievementGroup group, AchievementGroupState? state) =>
        state is null
        || (GameTime.Now >= state.RefreshTimestamp?.ToDateTime()
            && !(group.Component.SkipRefreshIfClaimable && ClaimAchievementGroupRewardCommand.IsDue(Player, group.Etid)));

    /// <summary>Commands for all that the player has reached in a group and not claimed.</summary>
    private static IEnumerable<PlayerCommand> PayReached(AchievementGroup group)
    {
        foreach (var template in group.ActiveAchievementEts)
        {
            var progress = Of(template);
            for (int tier = progress.TierIndex; tier <= progress.MaxClaimableTierIndex; tier++)
            {
                yield return ClaimAchievementTierRewardsCommand.Create(template.EntityTemplateId);
            }
        }

        if (group.Component.GroupCompleteRewards.Count > 0)
        {
            yield return ClaimAchievementGroupRewardCommand.Create(group.Etid);
        }
    }

    private async Task RefreshGroup(AchievementGroup group)
    {
        var cycle = new AchievementGroupCycle(group.Component, GameTime.Now);
        if (cycle.IsPause)
        {
            await EnqueueAll([.. PayReached(group), ClearAchievementGroupCommand.Create(group.Etid, (long)cycle.Next.ToUnixTime())]);
        }
        else if (PickAchievementsForGroup(group, Math.Max(group.Component.NumAchievements, 1)) is { Count: > 0 } picked)
        {
            await EnqueueAll([.. PayReached(group), ActivateAchievementGroupCommand.Create(group.Etid, picked, (long)cycle.SlotEnd.ToUnixTime() + 1)]);
        }
    }

    private List<int> PickAchievementsForGroup(AchievementGroup group, int count)
    {
        List<int> picked = [];
        while (picked.Count < count && PickGroupAchievement(group, picked) is { } template)
        {
            picked.Add(template.EntityTemplateId);
            if (template.Components.EngagementMod is { } engagement)
            {
                Player.ForceRefreshEngagementModValue(template.EntityTemplateId, engagement.Key);
            }
        }

        return picked;
    }

    /// <summary>Those that must be there come first, then one by chance that the player hasn't had for a while.</summary>
    private EntityTemplate? PickGroupAchievement(AchievementGroup group, List<int> without)
    {
        var state = group.State;
        var all = group.achievementEts.FindAll(template =>
            IsAchievementActive(template)
            && !without.Contains(template.EntityTemplateId)
            && (group.Component.AllowRepeats || state?.ActiveAchievementEtids.Contains(template.EntityTemplateId) != true));
        if (all.Find(template => template.Components.Achievement.RequiredInGroup) is { } required)
        {
            return required;
        }

        var rested = all.FindAll(template =>
            state?.LastSeenCounter.TryGetValue(template.EntityTemplateId, out int rounds) != true || rounds >= group.Component.MinRepeatCount);
        var pool = rested.Count > 0 ? rested : all;
        if (pool.Count == 0)
        {
            _log.Error("No valid achievements to pick from");
            return null;
        }

        return pool[Player.Random.RollExclusive(0, pool.Count)];
    }
}
