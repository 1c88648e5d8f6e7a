/*
 * Shows the daily challenge's card, its completion overlay, and its failure and help dialogs.
 * Enter unlocks the feature and writes a streak into the player's state; Card and Complete both
 * build on it. Complete then runs the start and completion commands for today and displays what
 * they gave, and scenes such as Collected go on from there with clicks.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The daily challenge, which isn't available to players yet.</summary>
public static class DailyChallengeScenes
{
    /// <summary>
    /// A streak of 0 makes Enter clear the state, as for a player who has never taken part.
    /// </summary>
    public static Task CardBefore() => Card(0, 0);

    public static Task CardWithStreak() => Card(12, 1);

    /// <summary>
    /// The last completed day is three days ago, which leaves two missed days in between.
    /// </summary>
    public static Task CardAfterMissedDays() => Card(12, 3);

    public static Task FirstDay() => Complete(1);

    public static Task ThirdDay() => Complete(3);

    /// <summary>The last day of the page, which has a chest.</summary>
    public static Task SeventhDay() => Complete(7);

    public static Task SecondWeek() => Complete(130);

    public static async Task Collected()
    {
        await Complete(2);
        await Touch.Click("CollectButton");
        await Touch.Wait(3);
    }

    public static async Task ChestOpened()
    {
        await Complete(7);
        await Touch.Click("CollectButton");
        await Touch.Wait(2);
    }

    public static void Failed() => SampleGame.OverLobby(() => DailyChallengeFailedDialog.Display(12_500, 11_950).WrapErrors());

    public static void FailedWithoutVideos()
    {
        // Has to be set before the dialog opens, so that no video is on offer when it is
        // displayed.
        DesktopAdNetwork.Current.HasBuyers = false;
        Failed();
    }

    public static void ChallengeHelp() => SampleGame.OverLobby(() => DailyChallengeHelpDialog.Display().WrapErrors());

    public static void ChallengeHelpStars() => SampleGame.OverLobby(() => new DailyChallengeHelpDialogParameters(isMeta: true).Open().WrapErrors());

    public static void ChallengeHelpRolls() => SampleGame.OverLobby(() => YatzyRollHelpDialog.Display().WrapErrors());

    public static void ChallengeHelpBonusRoll() => SampleGame.OverLobby(() => YatzyBonusRollHelpDialog.Display().WrapErrors());

    public static void ChallengeHelpBonus() => SampleGame.OverLobby(() => YatzyBonusHelpDialog.Display(63).WrapErrors());

    public static void ChallengeHelpMultiplier() => SampleGame.OverLobby(() => YatzyRowMultiplierHelpDialog.Display().WrapErrors());

    public static void GoldenDay() => SampleGame.OverLobby(() => TornivoGoldenHelpDialog.Display().WrapErrors());

    /// <summary>Unlocks the challenge, and sets the player's streak.</summary>
    /// <param name="streak">The length of the streak in days.</param>
    /// <param name="daysAgo">Days since the last one of the streak; 0 for today.</param>
    public static void Enter(int streak, int daysAgo)
    {
        // Changes the entity template and not the player, so setting up another player doesn't
        // undo it.
        ET.Get(KnownETs.FeatureDailyChallenge)!.Components.Feature = new();
        // If today's index is 500, a daysAgo of 3 gives 497 as the last day of the streak.
        int day = DailyChallengeManager.GetDailyChallengeIndex() - daysAgo;
        GameState.Player.DailyChallengeState = streak > 0 ? new() { Streak = streak, BestStreak = streak, LastDayIndex = day, LastDayCompletedIndex = day } : null;
    }

    private static async Task Card(int streak, int daysAgo)
    {
        Enter(streak, daysAgo);
        await SampleGame.OpenCard(DailyChallengeFeature.Card);
    }

    private static async Task Complete(int streak)
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 50;
        SampleLeague.Join();
        GameState.Player.LevelState[LevelManager.PlayerLevelConfig] = new LevelState { LevelIndex = 18, SeenLevelIndex = 18, XpInLevel = 120 };
        // Prepares a streak that ended yesterday and is one day short, so that completing today's
        // challenge reaches the requested length. For 7, the state holds 6 days; for 1, it is
        // null.
        Enter(streak - 1, 1);
        int today = DailyChallengeManager.GetDailyChallengeIndex();
        // The challenge is started before it is completed, and both commands use the same index,
        // read once.
        await StartDailyChallengeCommand.Create(today, paidKeepStreak: false, 0).Enqueue();
        var given = (await CompleteDailyChallengeCommand.Create(today).Enqueue()).Given;
        EngineApp.Current.Layouts.Create<DailyChallengeCompleteOverlay>("UI/DailyChallenge/DailyChallengeCompleteOverlay", ServiceLocator.UI.SceneCanvas).Display(given);
        // Collected and ChestOpened click the overlay's button right after this, so they depend on
        // the wait.
        await Touch.Wait(1);
    }
}
