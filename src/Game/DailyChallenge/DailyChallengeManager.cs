namespace Studio.Game;

/// <summary>
/// The challenge of the day: it can be started once a day, and completed days in a row bring ever more. There is no game to play yet, so that
/// its gate is shut.
/// </summary>
public sealed partial class DailyChallengeManager
{
    public static DailyChallengeComponent Tuning => ET.Get(KnownETs.FeatureDailyChallenge)!.Components.DailyChallenge;

    public static bool IsFeatureUnlocked => Feature.IsUnlocked(KnownETs.FeatureDailyChallenge);

    /// <summary>Today's challenge can still be started.</summary>
    public static bool IsDailyChallengeAvailable =>
        IsFeatureUnlocked && (GameState.Player.DailyChallengeState is not { } state || state.LastDayIndex < GetDailyChallengeIndex());

    /// <summary>A streak that ends when today's challenge is started.</summary>
    public static bool IsStreakBroken => GameState.Player.DailyChallengeState is { Streak: > 0 } state && state.IsBrokenOn(GetDailyChallengeIndex());

    /// <summary>The number of today, which changes at the player's midnight.</summary>
    public static int GetDailyChallengeIndex() => GetDailyChallengeIndexForDate(GameTime.NowLocal);

    public static int GetDailyChallengeIndexForDate(DateTime local) => (int)(local - StartDailyChallengeCommand.START_DATE).TotalDays;

    /// <summary>A tutorial introduces the challenge, to players who are meant to see one.</summary>
    public static bool IsIntroduced => IsFeatureUnlocked && GameState.Player.GetExperimentVariant(ExperimentNames.FtueDailyChallenge, 0) > 0;

    /// <summary>What a completed day of a streak brings, the first one being 1. After the last reward the first one comes again.</summary>
    public static DailyChallengeReward GetReward(int streakDay) => Tuning.RewardCycle[(streakDay - 1) % Tuning.RewardCycle.Count];

    /// <summary>Starts a challenge. Whoever has missed a day may keep the streak first.</summary>
    /// <param name="source">From where, for the statistics.</param>
    /// <param name="dayIndex">The day; -1 for today.</param>
    public async Task PlayDailyChallenge(string source, int dayIndex = -1)
    {
        int today = GetDailyChallengeIndex();
        int day = dayIndex == -1 ? today : dayIndex;
        if (GameState.Player.DailyChallengeState?.LastDayIndex == today)
        {
            return;
        }

        var offer = new DailyChallengeKeepStreakDialogParameters { WinStreak = GameState.Player.DailyChallengeState?.Streak ?? 0 };
        bool isKept = day == today && IsStreakBroken && await offer.Open();
        await StartDailyChallengeCommand.Create(day, isKept, offer.Cost).Enqueue();
        Stats.Count(StatsAction.daily_challenge_start, (StatsProp.streak, GameState.Player.DailyChallengeState!.Streak), (StatsProp.source, source));
        await LoadingScreen.Display(Loc.alize("play_match_loading_screen"));
        await LoadingScreen.Hide();
    }
}
