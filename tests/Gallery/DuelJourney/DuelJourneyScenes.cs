/*
 * Puts the duel journey into the states that the gallery shows: its screen, its dialogs, its
 * places in the lobby and the ends of its duels. A scene describes the services with a
 * SampleJourney and the player with a progress and a number of lives, and Enter turns both into
 * game state. Open builds the journey's screen on that state, Over adds a dialog to such a screen,
 * and End plays a duel and collects its result. All of them work on the shared GameState and
 * ServiceLocator, so Enter has to finish before the running journey or its tuning is used.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The duel journey, from the first opponent to the boss's prize.</summary>
public static class DuelJourneyScenes
{
    public static Task Begin() => Open(new(), 0);

    public static Task Middle() => Open(new() { Boss = 1 }, 4, lives: 2);

    public static Task Late() => Open(new() { Boss = 2 }, 8, lives: 1);

    /// <summary>
    /// Nine of ten opponents are beaten, so only the last one is left.
    /// </summary>
    public static Task BossNext() => Open(new() { Boss = 3 }, 9);

    public static Task DuelRuns() => Open(new() { Boss = 4 }, 3, hasMatch: true);

    public static Task OutOfLives() => Open(new() { Boss = 5 }, 6, lives: 0);

    /// <summary>
    /// A progress of 10 equals the default of SampleJourney.Levels, so no opponent is left.
    /// </summary>
    public static Task Won() => Open(new() { Boss = 6 }, 10);

    /// <summary>The next journey has started, but the prize of the last one hasn't been claimed.</summary>
    public static Task WonBefore() => Open(new() { Boss = 6, DaysPassed = 7.1 }, 10);

    public static Task Claimed() => Open(new() { Boss = 7 }, 10, isClaimed: true);

    /// <summary>
    /// A journey lasts 5 days. At 5.01 it has been over for 0.01 days, about 14 minutes, and the
    /// next one starts in 1.99 days.
    /// </summary>
    public static Task Ended() => Open(new() { DaysPassed = 5.01 }, 5);

    /// <summary>
    /// The same moment as in Ended, but -1 keeps Enter from saving any progress, so the player has
    /// no part in the journey that is over.
    /// </summary>
    public static Task Coming() => Open(new() { DaysPassed = 5.01 }, -1);

    public static Task None() => Open(new() { HasJourney = false }, -1);

    public static Task NobodyOnTheWay() => Open(new() { Levels = 0 }, 0);

    public static Task Failed() => Open(new() { IsOffline = true }, -1);

    public static Task LongNames() => Open(new(), 4, longNames: true);

    public static async Task Card()
    {
        await Enter(new() { Boss = 2 }, 4);
        await SampleGame.OpenCard(DuelJourneyFeature.Card);
    }

    /// <summary>The home screen variant that shows the journey beside the daily goals.</summary>
    public static async Task HomeVariant()
    {
        // The variant has to be set before the lobby opens, or the lobby would be built without
        // it.
        GameState.Player.Experiments!.ReceiveRemoteConfig(new Dictionary<string, string> { [ExperimentNames.MainLobbyRedesign] = "1" });
        await Enter(new() { Boss = 2 }, 4);
        await ServiceLocator.Achievements.DoUpdate();
        SampleGame.OpenLobby();
        await Touch.Wait(1);
    }

    /// <summary>The player returns from a won duel, and walks to the next opponent.</summary>
    public static async Task Walking()
    {
        await Open(new() { Boss = 1 }, 2);
        // The view was built with progress 2. Raising the saved progress to 3 and showing the same
        // view again gives it a step to walk; a newly created view would know only the new place.
        GameState.Player.DuelJourneyLocalState.Progress++;
        var view = ServiceLocator.UI.SceneCanvas.GetComponentsInChildren<DuelJourneyView>().First();
        view.OnShowing(back: true);
        view.OnShown(back: true);
        await Touch.Wait(0.5);
    }

    /// <summary>Nothing to do until the next journey starts.</summary>
    public static async Task RowOfLeftBoss()
    {
        // Saved progress makes this the row of a journey the player took part in. RowOfBossToCome
        // uses the same moment with -1, and so has none.
        await Enter(new() { Boss = 3, DaysPassed = 5.01 }, 4);
        SampleGame.OpenLobby();
        await Touch.Click("EventsTabButton");
        await Touch.Wait(1);
    }

    /// <summary>Before the first journey.</summary>
    public static async Task RowOfBossToCome()
    {
        await Enter(new() { Boss = 2, DaysPassed = 5.01 }, -1);
        SampleGame.OpenLobby();
        await Touch.Click("EventsTabButton");
        await Touch.Wait(1);
    }

    public static async Task Row()
    {
        await Card();
        await Touch.Click("EventsTabButton");
        await Touch.Wait(1);
    }

    /// <summary>
    /// The journey is running, but no progress is saved for it yet.
    /// </summary>
    public static Task FirstVisit() => Open(new() { Boss = 4 }, -1);

    public static Task Reminder() => Over(() => DuelJourneyReminderDialog.Display(DuelJourneyManager.Running!));

    public static async Task Badge()
    {
        await Enter(new(), 4);
        GameState.Player.Flags[DuelJourneyManager.BossBadgeFlag] = 1;
        GameState.Player.DuelJourneyBossCounts["finn"] = 1;
        PlayerStatsScenes.Regular();
        await Touch.Wait(1);
    }

    public static Task Help() => Over(() => DuelJourneyTutorialDialog.Display());

    /// <summary>The player has closed the dialog without getting new lives.</summary>
    public static async Task NoLives()
    {
        await OutOfLives();
        await Touch.Click("CloseButton");
        await Touch.Wait(0.5);
    }

    public static Task Leaving() => Over(() => DuelJourneyConceedMatchDialog.Display(SampleJourney.Id));

    public static Task NewBoss() => Over(() => DuelJourneyBossDefeatedDialog.Display(DuelJourneyManager.Tuning.BossCharacters[4]));

    public static Task Collection() => Over(() =>
    {
        // This runs after Open, so the counts land in the player state that the dialog is about to
        // read. One entry is 0, to show a boss that is listed but not beaten.
        var counts = GameState.Player.DuelJourneyBossCounts;
        (counts["finn"], counts["gilbert"], counts["gilbert_hard"], counts["rexy"], counts["fred"]) = (1, 12, 2, 1, 0);
        return DuelJourneyBossStatsDialog.Display(null);
    });

    public static Task EmptyCollection() => Over(() => DuelJourneyBossStatsDialog.Display(null));

    public static async Task Versus()
    {
        await Enter(new() { Boss = 4 }, 9);
        // The same index as Boss above, so that the opponent in the match agrees with the journey.
        var boss = DuelJourneyManager.Tuning.BossCharacters[4];
        string id = (await ServiceLocator.Zomper.CreateLocalMatch(
            LocalMatchType.DuelJourney, DuelJourneyManager.MatchId, 0, -1, boss.BotIcon, boss.Name, SampleJourney.Id, DuelJourneyManager.MatchId))!;
        await MatchPlayerTurnAcceptCommand.Create(id).Enqueue();
        // Set after the accept command has finished, so that this status is the one the table
        // opens with.
        GameState.Player.PlayerTurnStates[id].Status = PlayerTurnStatus.Intro;
        await ShowMatch(id, 1.4);
    }

    public static Task WonDuel() => End(4, 5300, 4100);

    public static Task LostDuel() => End(4, 4100, 5300);

    public static Task LostLastLife() => End(4, 4100, 5300, lives: 1);

    /// <summary>
    /// A win here raises the progress from 8 to 9, which leaves only the last opponent.
    /// </summary>
    public static Task BeforeBoss() => End(8, 5300, 4100);

    public static Task BeatenBoss() => End(9, 5300, 4100);

    public static Task Drawn() => End(4, 5200, 5200);

    /// <summary>
    /// The same win as in WonDuel, but in a journey that ended about 14 minutes ago.
    /// </summary>
    public static Task EndedMeanwhile() => End(4, 5300, 4100, daysPassed: 5.01);

    /// <summary>The journey ends in a minute.</summary>
    public static Task WonAtLast() => End(4, 5300, 4100, daysPassed: 5 - (1.0 / 1440));

    /// <summary>
    /// Plays a whole duel. The progress is the one before the duel, and the two scores decide the
    /// outcome: 5300 to 4100 is a win, 4100 to 5300 a loss, and 5200 each a draw.
    /// </summary>
    private static async Task End(int progress, int points, int botPoints, int lives = 3, double daysPassed = 2.1)
    {
        await Enter(new() { Boss = 6, DaysPassed = daysPassed }, progress, lives);
        GameState.Player.LevelState[LevelManager.PlayerLevelConfig] = new() { LevelIndex = 18, SeenLevelIndex = 18, XpInLevel = 45 };
        string id = (await ServiceLocator.Zomper.CreateLocalMatch(
            LocalMatchType.DuelJourney, DuelJourneyManager.MatchId, 0, -1, "fox", "Mia", SampleJourney.Id, DuelJourneyManager.MatchId))!;
        await SampleGame.PlayTurns(id, points, botPoints);
        await ShowMatch(id, 3);
        await Touch.Click("CollectButton");
        await Touch.Wait(4);
    }

    private static async Task ShowMatch(string id, double seconds)
    {
        await MatchScenes.OpenTable(id);
        await Touch.Wait(seconds);
    }

    /// <summary>
    /// Takes a function instead of a task, because arguments such as DuelJourneyManager.Running may
    /// only be read once Open has entered the journey. The dialog's task isn't awaited, so the
    /// scene goes on while the dialog is open.
    /// </summary>
    private static async Task Over(Func<Task> open)
    {
        await Open(new() { Boss = 1 }, 4, lives: 2);
        open().WrapErrors();
        await Touch.Wait(1.2);
    }

    private static async Task Open(SampleJourney services, int progress, int lives = 3, bool isClaimed = false, bool hasMatch = false, bool longNames = false)
    {
        await Enter(services, progress, lives, isClaimed);
        if (longNames)
        {
            // Names are changed after Enter, which prepares the journey, and before the view that
            // shows them is created. Bots get a number, as in "Wilhelmina-Josephine 0", which
            // keeps them distinct.
            var tuning = DuelJourneyManager.Tuning;
            tuning.BossCharacters.ForEach(boss => boss.Name = "gilbert_the_genie");
            for (int i = 0; i < tuning.BotNames.Count; i++)
            {
                tuning.BotNames[i] = "Wilhelmina-Josephine " + i;
            }
        }

        if (hasMatch)
        {
            // The match has to exist before the view is set up, so that the view can find it.
            await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.DuelJourney, DuelJourneyManager.MatchId, 0, -1, "fox", "Mia", SampleJourney.Id, DuelJourneyManager.MatchId);
        }

        var screen = EngineApp.Current.Layouts.Create<DuelJourneyView>("UI/DuelJourney/DuelJourneyView", ServiceLocator.UI.SceneCanvas);
        // Nothing else drives the view here, so its steps are called by hand and in order: Init,
        // Setup to its end, OnShowing, OnShown.
        screen.Init(null!, MainScene.DuelJourneyScreenViewId);
        await screen.Setup(null);
        screen.OnShowing(back: false);
        screen.OnShown(back: false);
        await Touch.Wait(1.5);
    }

    /// <summary>Enters a journey that started this many days ago.</summary>
    public static Task TakePart(int progress, int lives = 3, double daysPassed = 2.1) => Enter(new() { DaysPassed = daysPassed }, progress, lives);

    /// <summary>
    /// The progress counts beaten opponents, from 0 up to SampleJourney.Levels. A negative one
    /// saves no state at all, which stands for a player who hasn't joined.
    /// </summary>
    private static async Task Enter(SampleJourney services, int progress, int lives = 3, bool isClaimed = false)
    {
        var player = GameState.Player;
        (player.PlayerStats ??= new()).GamesPlayed = 42;
        await services.Enter();
        if (progress >= 0)
        {
            // The state carries the plain SampleJourney.Id, so it belongs to the first of the two
            // journeys, even when DaysPassed is 7.1 and the second is already running.
            player.DuelJourneyLocalState = new() { EventId = SampleJourney.Id, Progress = progress, LivesLeft = lives, LivesTotal = 3, ConfigIndex = -1, RewardsClaimed = isClaimed };
            await ServiceLocator.DuelJourney.SetSeen();
        }
    }
}
