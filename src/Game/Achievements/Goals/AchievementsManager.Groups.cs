using System.Globalization;

namespace Studio.Game;

// Daily goals and tasks, which are replaced regularly.
public sealed partial class AchievementsManager
{
    private const int DaysAhead = 4;

    /// <summary>Prefix of flags that store an amount. The id of the resource follows.</summary>
    private const string UnseenPayFlag = "goals_paid_";

    /// <summary>
    /// Actions that are only possible a few times a day. If the player has already played today, new goals don't ask for them, because they may have
    /// been used up.
    /// </summary>
    private static readonly HashSet<AchievementScoreActionType> _onceADay =
    [
        AchievementScoreActionType.OpenScoreChestWood, AchievementScoreActionType.OpenScoreChestSilver, AchievementScoreActionType.OpenScoreChestGold,
        AchievementScoreActionType.CompleteWordOfTheDay,
    ];

    /// <summary>Rewards that were granted automatically. They are shown together with the prizes of ended events.</summary>
    public IEventPrizes Uncollected { get; } = new UncollectedPay();

    private static bool HasPlayedToday =>
        Player.TurnProgressChestState is not null && !TurnProgressChestManager.IsStateProgressExpired(Player, GameTime.NowLocal);

    /// <summary>Replaces the achievements of all groups that are due. Rewards that the player hasn't claimed are granted first.</summary>
    public async Task RefreshGroups()
    {
        foreach (var group in AchievementGroups)
        {
            var state = group.State;
            if (!group.IsOpen)
            {
                if (state is not null)
                {
                    await PayAndChange(FindReached(group), RemoveAchievementGroupStateCommand.Create(group.Etid));
                }
            }
            else if (group.Component.GroupDuration > 0 && IsDue(group, state))
            {
                await RefreshGroup(group);
            }
            else if (state is not null)
            {
                await ReplaceMissing(group, state);
            }
        }
    }

    /// <summary>Returns when the player gets the next achievements of a group.</summary>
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

    /// <summary>Schedules notifications about new goals for the next days, always at the same time.</summary>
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
                var utc = LocalNotifManager.FindDaytime(component.NotifLocalTime ? GameTime.ToUtc(time) : DateTime.SpecifyKind(time, DateTimeKind.Utc));
                if (utc < new AchievementGroupCycle(component, utc).End)
                {
                    ServiceLocator.LocalNotifs.ScheduleLocalNotification(
                        utc, Loc.alize(component.DailyNotif), "", "", LocalNotifManager.StatsDailyAchievements, "new", "");
                    planned++;
                }
            }
        }
    }

    /// <summary>
    /// Replaces achievements, and grants the rewards that the player hasn't claimed. The changes are saved together with a note, so that the rewards
    /// can be shown later.
    /// </summary>
    /// <param name="reached">Commands that claim the rewards.</param>
    /// <param name="change">The command that replaces the achievements.</param>
    internal static async Task PayAndChange(IReadOnlyList<PlayerCommand> reached, PlayerCommand change)
    {
        List<(PlayerCommand Claim, IReadOnlyList<Grant> Given)> paid = [];
        await ServiceLocator.SimulationManager.SaveTogether(async () =>
        {
            if (reached.Count > 0)
            {
                var results = await PlayerCommand.EnqueueTogether([.. reached]);
                paid.AddRange(reached.Zip(results, (claim, result) => (claim, result.Given)));
            }

            var unseen = paid.SelectMany(claim => claim.Given).Where(grant => grant.GrantType == GrantType.ResourceGrant).GroupBy(grant => UnseenPayFlag + grant.GrantSubjectId)
                .Select(same => SetFlagCommand.Create(same.Key, Player.GetFlag(same.Key, 0) + same.Sum(grant => grant.GrantAmount)));
            await PlayerCommand.EnqueueTogether([.. unseen, change]);
        });
        foreach (var (claim, given) in paid)
        {
            if (claim.ClaimAchievementTierRewards is { } tier && given.Count > 0 && ET.Get(tier.EntityTemplateId) is { } template)
            {
                LogClaimStats(template, Of(template).State?.LastClaimedTierIndex ?? 0, given, isAutomatic: true);
            }
        }
    }

    /// <summary>Returns the automatically granted rewards that the player hasn't seen yet.</summary>
    public static List<Grant> GetUnseenPay() =>
    [
        .. Player.Flags.Where(flag => flag.Value > 0 && flag.Key.StartsWith(UnseenPayFlag, StringComparison.Ordinal))
            .Select(flag => Grant.OfResource(int.Parse(flag.Key.AsSpan(UnseenPayFlag.Length), CultureInfo.InvariantCulture), flag.Value)),
    ];

    /// <summary>Marks rewards as seen. Rewards that were added in the meantime stay unseen.</summary>
    public static Task SetPaySeen(IEnumerable<Grant> seen) => EnqueueAll([.. seen.Select(grant => (Flag: UnseenPayFlag + grant.GrantSubjectId, grant.GrantAmount))
        .Select(pay => SetFlagCommand.Create(pay.Flag, Math.Max(Player.GetFlag(pay.Flag, 0) - pay.GrantAmount, 0)))]);

    private static bool IsDue(AchievementGroup group, AchievementGroupState? state)
    {
        if (state?.RefreshTimestamp?.ToDateTime() is not { } refresh)
        {
            return state is null;
        }

        if (GameTime.Now >= refresh)
        {
            return !(group.Component.SkipRefreshIfClaimable && ClaimAchievementGroupRewardCommand.IsDue(Player, group.Etid));
        }

        // The clock was far ahead when these achievements were chosen. Otherwise they would stay until that date.
        return refresh > new AchievementGroupCycle(group.Component, GameTime.Now).Next.AddSeconds(group.Component.GroupDuration + 1);
    }

    /// <summary>Returns commands that claim all tiers that the player has reached, and then the reward for the whole group.</summary>
    private static List<PlayerCommand> FindReached(AchievementGroup group) =>
    [
        .. group.ActiveAchievementEts.SelectMany(FindReached),
        .. group.Component.GroupCompleteRewards.Count > 0 ? [ClaimAchievementGroupRewardCommand.Create(group.Etid)] : Array.Empty<PlayerCommand>(),
    ];

    /// <summary>Returns a claim command for each tier that the player has reached but not claimed.</summary>
    internal static IEnumerable<PlayerCommand> FindReached(EntityTemplate achievementEt) =>
        Enumerable.Range(0, Math.Max(Of(achievementEt).MaxClaimableTierIndex - Of(achievementEt).TierIndex + 1, 0))
            .Select(_ => ClaimAchievementTierRewardsCommand.Create(achievementEt.EntityTemplateId));

    /// <summary>Replaces achievements that no longer exist in the content, because nobody could complete them.</summary>
    private async Task ReplaceMissing(AchievementGroup group, AchievementGroupState state)
    {
        List<int> missing = [.. state.ActiveAchievementEtids.Where(etid => ET.Get(etid)?.Components?.Achievement is null)];
        if (missing.Count > 0 && PickAchievementsForGroup(group, missing.Count) is { Count: > 0 } picked)
        {
            await ReplaceAchievementsInGroupCommand.Create(group.Etid, missing, picked).Enqueue();
        }
    }

    private async Task RefreshGroup(AchievementGroup group)
    {
        var cycle = new AchievementGroupCycle(group.Component, GameTime.Now);
        if (cycle.IsPause)
        {
            await PayAndChange(FindReached(group), ClearAchievementGroupCommand.Create(group.Etid, (long)cycle.Next.ToUnixTime()));
        }
        else if (PickAchievementsForGroup(group, Math.Max(group.Component.NumAchievements, 1)) is { Count: > 0 } picked)
        {
            await PayAndChange(FindReached(group), ActivateAchievementGroupCommand.Create(group.Etid, picked, (long)cycle.SlotEnd.ToUnixTime() + 1));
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

    /// <summary>Returns required achievements first, then a random one that the player hasn't had for a while.</summary>
    private EntityTemplate? PickGroupAchievement(AchievementGroup group, List<int> without)
    {
        var state = group.State;
        var all = group.achievementEts.FindAll(template =>
            IsAchievementActive(template)
            && !without.Contains(template.EntityTemplateId)
            && !(HasPlayedToday && _onceADay.Contains(template.Components.Achievement.ScoreAction?.Type ?? default))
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
