namespace Studio.Game;

// The prizes, notifications and analytics of the duel journey.
public sealed partial class DuelJourneyManager
{
    private const int GemsOfTweak = 100;
    private const string Chest = "gold";
    private const string NewBossFlag = "duel_journey_new_boss";

    private static readonly TimeSpan _lastCall = TimeSpan.FromHours(5);
    private static readonly TimeSpan _timeToPlay = TimeSpan.FromHours(2);

    /// <summary>The boss whom the player has defeated for the first time, if that hasn't been celebrated yet; otherwise null.</summary>
    internal static DuelJourneyLocalComponent.Types.Character? NewBoss => Tuning.BossCharacters.ElementAtOrDefault(GameState.Player.GetFlag(NewBossFlag, 0) - 1);

    /// <summary>Hands out prizes of journeys that have ended. While a journey is active, its prize is claimed on its own screen.</summary>
    public IEventPrizes Prizes => field ??= new DuelJourneyPrize(this);

    /// <summary>True if the experiment grants a fixed number of gems without a chest, the same for every boss.</summary>
    private static bool PaysPlainGems => GameState.Player.GetExperimentVariant(ExperimentNames.DuelJourneyTweak, 0) > 0;

    /// <summary>Returns the prize for defeating the boss.</summary>
    public static IReadOnlyList<Grant> GetPrize(EventInstance journey) => PaysPlainGems
        ? [new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = GemsOfTweak }]
        : journey.Configuration.Rewards.PrizeTiers.FirstOrDefault()?.Rewards ?? [];

    /// <summary>Adds the boss to the collection if a won duel was the last one of the journey.</summary>
    internal void CountBoss(Player player, long eventId)
    {
        if (Events?.GetEvent(eventId) is not { } journey || !IsPrizeDue(journey))
        {
            return;
        }

        var boss = GetBoss(journey);
        int count = player.DuelJourneyBossCounts.GetValueOrDefault(boss.Id) + 1;
        player.DuelJourneyBossCounts[boss.Id] = count;
        DuelJourneyBossDefeatedModelEvent.Raise(player, boss.Id, isHardMode: false, boss.Name);
        if (count == 1)
        {
            player.Flags[BossBadgeFlag] = 1;
            player.Flags[NewBossFlag] = Tuning.BossCharacters.IndexOf(boss) + 1;
        }
    }

    /// <summary>Grants and shows the prize. Celebrates a boss that was defeated for the first time, and then offers to open the collection.</summary>
    public async Task ClaimPrize()
    {
        if (Journey is not { } journey || !IsPrizeDue(journey))
        {
            return;
        }

        var given = await PayPrize(journey);
        if (given.Count > 0)
        {
            await (PaysPlainGems ? SingleRewardCelebrationDialog.Display(given[0], "", isSystemDialog: false) : ChestOverlayDialog.Display(Chest, given, systemDialog: false));
            await KeepPrizeCommand.CreateSeen(journey.UniqueId).Enqueue();
        }

        await CelebrateNewBoss();
    }

    /// <summary>Grants the prize for a defeated boss. It is stored as unseen until it has been shown to the player.</summary>
    internal async Task<IReadOnlyList<Grant>> PayPrize(EventInstance journey)
    {
        var boss = GetBoss(journey);
        IReadOnlyList<Grant> given = [];
        var shown = new PaidPrize
        {
            EventId = journey.UniqueId,
            EventIcon = boss.ViewIcon,
            EventName = Loc.Named(boss.Name),
            Chest = Chest,
            EndedOn = journey.HasEnded ? (long)journey.EndsOn.ToUnixTime() : 0,
        };
        await UnseenPrizes.Pay(shown, async () => given = (await ClaimDuelJourneyRewardsCommand.Create(journey.UniqueId, GetPrize(journey)).Enqueue()).Given);
        return given;
    }

    /// <summary>Celebrates a boss that was defeated for the first time, once, and then offers to open the collection.</summary>
    internal async Task CelebrateNewBoss()
    {
        if (NewBoss is not { } boss)
        {
            return;
        }

        bool leadsOn = await DuelJourneyBossDefeatedDialog.Display(boss);
        await SetFlagCommand.Create(NewBossFlag, 0).Enqueue();
        if (leadsOn)
        {
            await DuelJourneyBossStatsDialog.Display(ServiceLocator.Social.Profiles.GetCachedProfile(GameState.Player.Id));
        }
    }

    /// <summary>Schedules notifications for the end of the current journey and the start of the next one, during the day.</summary>
    public void ScheduleLocalNotifications()
    {
        if (Running is { } running && GetState(running.UniqueId, null) is { Progress: > 0, LivesLeft: > 0 } state && !IsComplete(running, state))
        {
            Remind(running, FindLastCall(running.EndsOn), "ending", "ending");
        }

        if (Next is { } next)
        {
            Remind(next, next.StartsOn, "starting", "new");
        }
    }

    /// <param name="source">Where the player opened the journey from.</param>
    internal void LogEnter(string source)
    {
        if (Journey is { } journey)
        {
            Stats.Count(
                StatsAction.duel_journey_enter,
                (StatsProp.boss, GetBoss(journey).Name),
                (StatsProp.progress, (float)State.Progress / GetLevels(journey).Count),
                (StatsProp.variant, State.ConfigIndex + 1),
                (StatsProp.source, source));
        }
    }

    /// <param name="accepted">False if the player starts again from the bottom.</param>
    internal void LogRevive(bool accepted) => Log(StatsAction.duel_journey_view_pay_to_continue, (StatsProp.accepted, accepted));

    /// <summary>
    /// Returns the time of the last reminder: in the morning if there is enough time left to play, otherwise on the evening before.
    /// </summary>
    private static DateTime FindLastCall(DateTime end) =>
        LocalNotifManager.FindDaytime(end - _lastCall) is var time && end - time >= _timeToPlay ? time : LocalNotifManager.FindDaytime(end - _lastCall, isBefore: true);

    private static void Remind(EventInstance journey, DateTime time, string what, string counted)
    {
        if (time > GameTime.Now)
        {
            var boss = GetBoss(journey);
            ServiceLocator.LocalNotifs.ScheduleLocalNotification(time, Tell("body"), Tell("title"), boss.BotIcon, LocalNotifManager.StatsDuelJourney, counted, "", isLastCall: counted == "ending");

            string Tell(string part) => Loc.alize(
                LocalizationSheet.Notifications, $"dj_{what}_notif_{part}", "boss_name", Loc.Named(boss.Name), "hours", StringUtils.FormatNumber((int)Math.Round((journey.EndsOn - time).TotalHours)));
        }
    }

    private void LogPlay(int level) => Log(StatsAction.duel_journey_play, (StatsProp.actual_level, level));

    private void Log(StatsAction action, params (StatsProp Key, object? Value)[] more)
    {
        int left = Journey is { } journey ? GetLevels(journey).Count - State.Progress : 0;
        Stats.Count(action, [.. more, (StatsProp.lives_left, State.LivesLeft), (StatsProp.levels_left, left)]);
    }
}
