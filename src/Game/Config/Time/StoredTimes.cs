using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Repairs times in a player's record that were stored while the device's clock was ahead. They would be further in the future than possible, and
/// block features for that long, so they are reset to the current time. Time that the player has bought or won can add up, and isn't changed.
/// </summary>
public static class StoredTimes
{
    private const double SecondsBetweenLooks = 5;

    /// <summary>The length of the day on which daylight saving time ends.</summary>
    private static readonly TimeSpan _longDay = TimeSpan.FromHours(25);

    /// <summary>Tolerance for small differences of the clock between two starts.</summary>
    private static readonly TimeSpan _slack = TimeSpan.FromHours(1);

    private static readonly TimeSpan _week = TimeSpan.FromDays(7);

    /// <summary>Resets times that are too far in the future. If the current date may be the wrong one, waits until that is settled.</summary>
    public static async Task MendWhenSure(Player player)
    {
        while (ServiceLocator.Time.IsBehind)
        {
            await GameApp.Current.Waits.Seconds(SecondsBetweenLooks);
        }

        Mend(player, GameTime.Now);
    }

    /// <summary>Resets times that are too far in the future.</summary>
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

        // Purchases are measured by the latest known time, as when they were made.
        var latest = ServiceLocator.Time.LatestTime;
        foreach (var subscription in player.Subscriptions?.ActiveSubscriptions ?? [])
        {
            Limit(subscription.Terms?.CancelledOn, latest, latest + _longDay);
        }

        MendOffers(player, now);
        MendRace(player.RaceModeState, now);
        MendNumbers(player, now);
    }

    /// <summary>Returns the times of past events, which can't be later than now.</summary>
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

    /// <summary>Returns the ends of waiting times, with the longest possible wait for each.</summary>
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

    /// <summary>
    /// Returns the longest pause of a prompt if its timer stores when the prompt is shown again. Returns zero if the timer stores a past event.
    /// </summary>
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

    /// <summary>Moves the start of a race from the future to now, and keeps its length.</summary>
    private static void MendRace(RaceModeState? race, DateTime now)
    {
        if (race is { StartedAt: { } start, EndsAt: { } end } && start.ToDateTime() > now)
        {
            var length = end - start;
            Set(start, Timestamp.FromDateTime(now));
            Set(end, start + length);
        }
    }

    /// <summary>Repairs times that are stored as numbers: Unix seconds or days.</summary>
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
