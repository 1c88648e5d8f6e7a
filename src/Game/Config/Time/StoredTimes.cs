using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// The times in a player's record that something waits for. When the game was once started with a clock that was ahead, they lie further
/// ahead than they can, and would hold things up for as long. They then count as now. Time that was given to the player adds up, and stays.
/// </summary>
public static class StoredTimes
{
    private const double SecondsBetweenLooks = 5;

    /// <summary>A day on which the clocks are set back.</summary>
    private static readonly TimeSpan _longDay = TimeSpan.FromHours(25);

    /// <summary>Two starts needn't agree on the time to the second.</summary>
    private static readonly TimeSpan _slack = TimeSpan.FromHours(1);

    private static readonly TimeSpan _week = TimeSpan.FromDays(7);

    /// <summary>Brings back what lies too far ahead, at once or, where the date may be the one that is wrong, when that is settled.</summary>
    public static async Task MendWhenSure(Player player)
    {
        while (ServiceLocator.Time.IsBehind)
        {
            await GameApp.Current.Waits.Seconds(SecondsBetweenLooks);
        }

        Mend(player, GameTime.Now);
    }

    /// <summary>Brings back what lies too far ahead.</summary>
    public static void Mend(Player player, DateTime now)
    {
        foreach (var time in FindPast(player))
        {
            Limit(time, now, now);
        }

        foreach (var (time, longest) in FindWaits(player))
        {
            Limit(time, now, now + longest + _slack);
        }

        // What was paid runs by the latest time that is known, as where it was sold.
        var latest = ServiceLocator.Time.LatestTime;
        foreach (var subscription in player.Subscriptions?.ActiveSubscriptions ?? [])
        {
            Limit(subscription.Terms?.CancelledOn, latest, latest + _longDay);
        }

        MendOffers(player, now);
        MendRace(player.RaceModeState, now);
        MendNumbers(player, now);
    }

    /// <summary>When something happened the last time: never later than now.</summary>
    private static IEnumerable<Timestamp?> FindPast(Player player) =>
    [
        player.InstallDate, player.FreeShopGemLastTime, player.LastShopRouletteRv, player.CosmeticsState?.LastShopChestRv, player.MrLastOffered, player.SubscriberRewards?.LastRewardDate,
        player.AdsLastForcedTimestamp, player.HighcpmAdsLastForcedTimestamp,
        .. player.AdLadders.Values.Select(ladder => ladder.BeginClaimTime),
        .. player.AchievementStates.Values.Select(state => state.CreatedAt),
        .. (player.SeasonalAchievementState?.Leaderboards.Values ?? []).Select(season => season.LastAutopopped),
        .. player.ForcedPresentations.Values.SelectMany(shown => new[] { shown.LastForcedInterstitial, shown.TurnsLastIncremented, shown.SessionTimer, shown.SessionLastTurnAt }),
        .. player.DailyBonus.Values.SelectMany(bonus => new[] { bonus.LastClaimDate, bonus.StateGenerationDate, bonus.RvLadder?.FirstRvLadderClaimedAt }),
    ];

    /// <summary>When a rest ends, and how long it is at most.</summary>
    private static IEnumerable<(Timestamp? Time, TimeSpan Longest)> FindWaits(Player player) =>
    [
        (player.RvGemCapExpiry, _longDay),
        (player.ZomperUndoState?.RvsResetAt, _longDay),
        (player.TempleState?.RvCooldownTimestamp, TemplePurchasePickaxeCommand.VideoRest),
        (player.DailyLeaderboardState?.DailyLeaderboardEndTime, _longDay),
        (player.DailyLeaderboardState?.WeeklyLeaderboardEndTime, _week),
        (player.BotTilesState?.Expiry, TimeSpan.FromSeconds(player.Tuning.BotTileRefreshSeconds)),
        (player.PiggyBankState?.NextPurchaseReminderAt, TimeSpan.FromSeconds(ServiceLocator.PiggyBank.GetComponent()?.PurchaseReminderCooldown ?? 0)),
        .. (player.BotDelayState?.BotDelayStates.Values ?? []).Select(bot => (bot.DelayExpiration, _longDay)),
        .. player.BotMatchChallengers.Select(challenger => (challenger.Timestamp, TimeSpan.FromDays(GameMatchManager.DaysAhead))),
        .. (player.AlbumState?.AlbumEventStates.Values ?? []).Select(album => (album.NextAlbumPackWheelSpinAvailableTime, AlbumEventAlbumPackPrizeWheelUsedCommand.Rest)),
        .. player.PickPrizeStates.Select(run =>
            (run.Value.CooldownTimestamp, TimeSpan.FromSeconds(player.GetEntityTemplateById(run.Key)?.Components?.PickPrize?.Cooldown ?? 0))),
        .. player.RegeneratingResourceState.Select(next =>
            (next.Value, TimeSpan.FromSeconds(player.GetEntityTemplateById(next.Key)?.Components?.Resource?.RegenerateResourceSeconds ?? 0))),
        .. player.AchievementStates.Select(state =>
            (state.Value.ResetAt, _longDay * (1 + (player.GetEntityTemplateById(state.Key)?.Components?.Achievement?.EndOfDay?.DayOffset ?? 0)))),
        .. player.AchievementStates.Select(state =>
            (state.Value.SeasonalExtendedEndTimestamp, TimeSpan.FromSeconds(player.GetEntityTemplateById(state.Key)?.Components?.SeasonalAchievement?.LastChanceSeconds ?? 0))),
    ];

    /// <summary>For how long a prompt may rest whose timer says when it comes again; nothing for a timer that says when something happened.</summary>
    private static TimeSpan FindRest(Player player, string timer) => timer switch
    {
        SkipIts.InterruptTimer => SkipIts.InterruptPause,
        SkipItsOfferDialog.TimerKey => SkipItsOfferDialog.Pause,
        PerfectDealBundleDialog.Timer => PerfectDealBundleDialog.LongestPause,
        PickPrizeReminderDialog.Timer => PickPrizeReminderDialog.Pause,
        _ => SeasonalAchievementDialog.IsTimer(player, timer) ? SeasonalAchievementDialog.BetweenReminders : TimeSpan.Zero,
    };

    private static void Limit(Timestamp? time, DateTime now, DateTime latest)
    {
        if (time?.ToDateTime() is { } stored && stored > now && stored > latest)
        {
            Set(time!, Timestamp.FromDateTime(now));
        }
    }

    private static void Set(Timestamp time, Timestamp other) => (time.Seconds, time.Nanos) = (other.Seconds, other.Nanos);

    private static void MendOffers(Player player, DateTime now)
    {
        foreach (var (etid, state) in player.LtoState)
        {
            Limit(state.LastCompletedOn, now, now);
            var offer = player.GetEntityTemplateById(etid)?.Components?.Lto;
            Limit(state.ExpiresOn, now, (offer?.GetWindow(now) is { } window ? offer.GetEnd(now, window) ?? now : now) + _slack);
        }

        long end = 0;
        if (ProgressiveIapManager.GetConfig() is not null)
        {
            ProgressiveIapManager.GetEventInfo(out _, out end);
        }

        Limit(player.ProgressiveIapState?.EndsAt, now, DateTimeExtensions.FromUnixTime(end) + _slack);
    }

    /// <summary>A race that has not begun yet begins now, and is as long as it was to be.</summary>
    private static void MendRace(RaceModeState? race, DateTime now)
    {
        if (race is { StartedAt: { } start, EndsAt: { } end } && start.ToDateTime() > now)
        {
            var length = end - start;
            Set(start, Timestamp.FromDateTime(now));
            Set(end, start + length);
        }
    }

    /// <summary>What is stored in seconds since 1970, or in days.</summary>
    private static void MendNumbers(Player player, DateTime time)
    {
        long now = (long)time.ToUnixTime();
        player.LastBotMatchTime = Math.Min(player.LastBotMatchTime, now);
        player.BonusWordStartTime = (int)Math.Min(player.BonusWordStartTime, now);
        foreach (long promotion in player.XpromoCooldown.Where(shown => shown.Value > now).Select(shown => shown.Key).ToList())
        {
            player.XpromoCooldown[promotion] = now;
        }

        for (int i = 0; i < player.StreakWonOn.Count; i++)
        {
            player.StreakWonOn[i] = Math.Min(player.StreakWonOn[i], now);
        }

        foreach (var match in player.LocalMatches.Values)
        {
            match.LastMoveOn = Math.Min(match.LastMoveOn, now);
        }

        if (player.PlayOffsLocalState is { } playOffs)
        {
            playOffs.LastStateChangeAt = Math.Min(playOffs.LastStateChangeAt, now);
        }

        foreach (string timer in player.ClientTimers.Where(timer => timer.Value > now).Select(timer => timer.Key).ToList())
        {
            var rest = FindRest(player, timer);
            if (rest == TimeSpan.Zero || player.ClientTimers[timer] > now + (rest + _slack).TotalSeconds)
            {
                player.ClientTimers[timer] = now;
            }
        }

        if (player.Flags.TryGetValue(AchievementsManager.DayFlag, out int day))
        {
            player.Flags[AchievementsManager.DayFlag] = Math.Min(day, DateTime.SpecifyKind(GameTime.ToLocal(time).Date, DateTimeKind.Utc).DayIndex());
        }
    }
}
