namespace Studio.Game;

/// <summary>
/// The daily challenge. It can be started once a day, and completing it on consecutive days brings increasing rewards. There is no game for it yet,
/// so the feature is locked.
/// </summary>
public sealed partial class DailyChallengeManager
{
    public static DailyChallengeComponent Tuning => ET.Get(KnownETs.FeatureDailyChallenge)!.Components.DailyChallenge;

    public static bool IsFeatureUnlocked => Feature.IsUnlocked(KnownETs.FeatureDailyChallenge);

    /// <summary>True if today's challenge hasn't been started yet.</summary>
    public static bool IsDailyChallengeAvailable =>
        IsFeatureUnlocked && (GameState.Player.DailyChallengeState is not { } state || state.LastDayIndex < GetDailyChallengeIndex());

    /// <summary>True if the player's streak will end when today's challenge starts.</summary>
    public static bool IsStreakBroken => GameState.Player.DailyChallengeState is { Streak: > 0 } state && state.IsBrokenOn(GetDailyChallengeIndex());

    /// <summary>Returns the number of the current day, which changes at midnight of the player's local time.</summary>
    public static int GetDailyChallengeIndex() => GetDailyChallengeIndexForDate(GameTime.NowLocal);

    public static int GetDailyChallengeIndexForDate(DateTime local) => (int)(local - StartDailyChallengeCommand.START_DATE).TotalDays;

    /// <summary>True if a tutorial introduces the challenge to this player.</summary>
    public static bool IsIntroduced => IsFeatureUnlocked && GameState.Player.GetExperimentVariant(ExperimentNames.FtueDailyChallenge, 0) > 0;

    /// <summary>Returns the reward for a day of the streak, counted from 1. After the last reward, the cycle starts again.</summary>
    public static DailyChallengeReward GetReward(int streakDay) => Tuning.RewardCycle[(streakDay - 1) % Tuning.RewardCycle.Count];

    /// <summary>Starts a challenge. Players who have missed a day can save their streak first.</summary>
    /// <param name="source">Where the player started it, for the statistics.</param>
    /// <param name="dayIndex">The number of the day, or -1 for today.</param>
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
