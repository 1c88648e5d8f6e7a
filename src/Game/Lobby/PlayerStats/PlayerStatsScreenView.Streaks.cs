/*
 * Fills the streak, daily challenge and duel journey sections of the statistics screen. Render
 * calls the three render methods in turn. The streaks come from the statistics passed to
 * RenderStreaks, while the other two sections read GameState.Player directly. The duel journey
 * section is also rendered again after its own dialog.
 */
using Studio.Engine;

namespace Studio.Game;

// Win streaks, and results in challenges.
public sealed partial class PlayerStatsScreenView
{
    /// <summary>"streak_on" if the player can keep streaks, which then have flames that show their value; otherwise "streak_off".</summary>
    public StateSwitch WinStreakSwitch = null!;
    public StateSwitch CurrentStreakStateSwitch = null!;
    public StateSwitch HighestStreakStateSwitch = null!;
    public List<TextLabel> CurrentWinStreakLabel = [];
    public TextLabel CurrentStreakHint = null!;
    public List<TextLabel> HighestWinStreakLabel = [];

    public SceneObject DailyChallengeObjects = null!;
    public TextLabel DailyChallengeBestStreakLabel = null!;
    public SceneObject DuelJourneyObjects = null!;
    public TextLabel DuelJourneyVictories = null!;

    /// <summary>Shown while there is a new boss in the collection.</summary>
    public SceneObject DuelJourneyBossBadge = null!;

    private void RenderStreaks(PlayerStatistics stats)
    {
        var player = GameState.Player;
        WinStreakSwitch.State = Feature.IsUnlocked(KnownETs.FeatureKeepStreak) ? "streak_on" : "streak_off";
        CurrentWinStreakLabel.SafeSetText(StringUtils.FormatNumber(stats.CurrentWinStreak));
        // Only a streak of exactly 1 takes the singular text, so 0 uses the same text as 2 or
        // more.
        CurrentStreakHint.Text = Loc.alize(stats.CurrentWinStreak == 1 ? "stats_streak_single" : "stats_streak");
        CurrentStreakStateSwitch.State = player.GetWinStreakState(stats.CurrentWinStreak);
        HighestWinStreakLabel.SafeSetText(StringUtils.FormatNumber(stats.HighestWinStreak));
        HighestStreakStateSwitch.State = player.GetWinStreakState(stats.HighestWinStreak);
    }

    private void RenderDailyChallenge()
    {
        // A player without challenge state counts as 0, which hides the section even if the
        // feature is unlocked.
        int best = GameState.Player.DailyChallengeState?.BestStreak ?? 0;
        DailyChallengeObjects.SetActive(best > 0 && DailyChallengeManager.IsFeatureUnlocked);
        DailyChallengeBestStreakLabel.Text = StringUtils.FormatDays(best);
    }

    private void RenderDuelJourney()
    {
        DuelJourneyObjects.SetActive(Feature.IsUnlocked(KnownETs.FeatureDuelJourney));
        // Adds up the counts of all bosses, so counts of 2, 0 and 3 show 5.
        DuelJourneyVictories.Text = StringUtils.FormatNumber(GameState.Player.DuelJourneyBossCounts.Values.Sum());
        DuelJourneyBossBadge.SetActive(GameState.Player.GetFlag(DuelJourneyManager.BossBadgeFlag, 0) > 0);
    }

    private async Task OnDuelJourneyStatsClicked()
    {
        await DuelJourneyBossStatsDialog.Display(null);
        // Runs once the dialog's task completes, to pick up counts or a badge flag that changed in
        // the meantime.
        RenderDuelJourney();
    }
}
