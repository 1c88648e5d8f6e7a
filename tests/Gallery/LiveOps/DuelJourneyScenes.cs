/*
 * Shows the screen of the duel journey at chosen points, from the first duel to a claimed
 * treasure, and when there is no journey to play. The public scenes only choose arguments for
 * Open. Open lets Enter set up the services and the player's state, applies the optional long
 * names and running match, and creates the screen last, so that it finds all of this in place.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The journey of duels, from the first rival to the boss's treasure.</summary>
public static class DuelJourneyScenes
{
    public static Task Begin() => Open(new(), 0);

    public static Task Middle() => Open(new() { Boss = 1 }, 4, lives: 2);

    public static Task Late() => Open(new() { Boss = 2 }, 8, lives: 1);

    public static Task BossNext() => Open(new() { Boss = 3 }, 9);

    public static Task DuelRuns() => Open(new() { Boss = 4 }, 3, hasMatch: true);

    public static Task OutOfLives() => Open(new() { Boss = 5 }, 6, lives: 0);

    /// <summary>
    /// Ten is one step past BossNext. Claimed uses the same progress and differs in isClaimed.
    /// </summary>
    public static Task Won() => Open(new() { Boss = 6 }, 10);

    public static Task Claimed() => Open(new() { Boss = 7 }, 10, isClaimed: true);

    public static Task Ended() => Open(new() { IsOver = true }, 5);

    /// <summary>
    /// The services are set as in Ended, but the negative progress means that the player has no
    /// stored journey.
    /// </summary>
    public static Task Coming() => Open(new() { IsOver = true }, -1);

    public static Task None() => Open(new() { HasJourney = false }, -1);

    public static Task Failed() => Open(new() { IsOffline = true }, -1);

    public static Task LongNames() => Open(new(), 4, longNames: true);

    private static async Task Open(SampleJourney services, int progress, int lives = 3, bool isClaimed = false, bool hasMatch = false, bool longNames = false)
    {
        await Enter(services, progress, lives, isClaimed);
        if (longNames)
        {
            var tuning = DuelJourneyManager.Tuning;
            // The names are changed in the manager's own tuning, before the screen is created. The
            // number added to each bot name keeps them distinct.
            tuning.BossCharacters.ForEach(boss => boss.Name = "Maximilian the Magnificent");
            for (int i = 0; i < tuning.BotNames.Count; i++)
            {
                tuning.BotNames[i] = "Wilhelmina-Josephine " + i;
            }
        }

        if (hasMatch)
        {
            await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.DuelJourney, DuelJourneyManager.MatchId, 0, -1, "fox", "Mia", SampleJourney.Id, DuelJourneyManager.MatchId);
        }

        var screen = EngineApp.Current.Layouts.Create<DuelJourneyView>("UI/DuelJourney/DuelJourneyView", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, MainScene.DuelJourneyScreenViewId);
        await screen.Setup(null);
        screen.OnShowing(back: false);
        screen.OnShown(back: false);
        await Touch.Wait(1.5);
    }

    private static async Task Enter(SampleJourney services, int progress, int lives = 3, bool isClaimed = false)
    {
        var player = GameState.Player;
        (player.PlayerStats ??= new()).GamesPlayed = 42;
        ServiceLocator.Events = new GameEventManager();
        await services.Enter();
        // A negative progress leaves the player's local state untouched. Otherwise lives should be
        // from 0 to 3, because the total is fixed at 3.
        if (progress >= 0)
        {
            player.DuelJourneyLocalState = new() { EventId = SampleJourney.Id, Progress = progress, LivesLeft = lives, LivesTotal = 3, ConfigIndex = -1, RewardsClaimed = isClaimed };
        }
    }
}
