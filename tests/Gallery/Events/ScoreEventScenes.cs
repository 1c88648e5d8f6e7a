/*
 * Sets up scenes of the two score events, on their own screen and as a card in the lobby. Each
 * scene goes through Enter, which prepares the player and the managers and then enters the sample
 * services. After that, Open builds the event screen, while the card scenes open the lobby. The
 * player and the managers are global state, so Enter must finish before anything is shown.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Events in which the best match counts, or the total of all matches.</summary>
public static class ScoreEventScenes
{
    public static Task NotJoined() => Open(new() { Place = -1 });

    public static Task TotalNotJoined() => Open(new() { Type = "TotalScore", Place = -1 });

    public static Task Running() => Open(new(), tries: 1);

    /// <summary>
    /// Places count from 0, so this is the top of the table; -1 in other scenes stands for a player
    /// who has not joined.
    /// </summary>
    public static Task TotalFirst() => Open(new() { Type = "TotalScore", Place = 0 }, tries: 2);

    public static Task FarDown() => Open(new() { Type = "TotalScore", Place = 44 }, tries: 2);

    /// <summary>Too late to finish another match.</summary>
    public static Task Late() => Open(new() { BeginsIn = -(3 * 86_400) + 200 }, tries: 1);

    public static Task Loading() => Open(new() { IsSlow = true }, tries: 1);

    /// <summary>
    /// Waits 6 seconds instead of 1.5, to leave the request time to fail.
    /// </summary>
    public static Task Failed() => Open(new() { IsCut = true }, tries: 1, seconds: 6);

    public static Task Offline() => Open(new() { IsOffline = true });

    /// <summary>
    /// The start is 10,000 seconds ahead, and with no tries Enter stores no state for the event.
    /// </summary>
    public static Task Empty() => Open(new() { BeginsIn = 10_000 });

    /// <summary>The event has ended, and the last points are still being counted.</summary>
    public static Task Counting() => Open(new() { BeginsIn = -(3 * 86_400) - 60 }, tries: 2);

    public static async Task Won()
    {
        // The start lies 259,800 seconds back, which is three days and ten minutes. Counting is
        // only one minute past the three days.
        await Open(new() { BeginsIn = -(3 * 86_400) - 600 }, tries: 2);
        await Touch.Wait(1);
    }

    public static Task EndedWithoutPrize() => Open(new() { Place = 40, BeginsIn = -(3 * 86_400) - 600 }, tries: 2);

    /// <summary>The card on the home screen.</summary>
    public static async Task Card()
    {
        await Enter(new(), 1);
        // Loads the leaderboard before the lobby opens, so that it is there when the card is
        // built.
        await ServiceLocator.Events.Service!.RefreshLeaderboards(SampleScoreEvent.EventId);
        SampleGame.OpenLobby();
        await Touch.Wait(0.5);
    }

    public static async Task CardFree()
    {
        await Enter(new() { Type = "TotalScore", Place = -1 }, 0);
        SampleGame.OpenLobby();
        await Touch.Wait(0.5);
    }

    /// <summary>The event has ended, but its final leaderboard is still available.</summary>
    public static async Task CardEnded()
    {
        await Enter(new() { Place = 40, BeginsIn = -(3 * 86_400) - 600 }, 2);
        await ServiceLocator.Events.Service!.RefreshLeaderboards(SampleScoreEvent.EventId);
        SampleGame.OpenLobby();
        await Touch.Wait(0.5);
    }

    private static async Task Open(SampleScoreEvent services, int tries = 0, double seconds = 1.5)
    {
        await Enter(services, tries);
        // A type other than HighScore gets the view of the total score. The layout is the same for
        // both, so only this ID tells the screen which event it shows.
        string id = services.Type == "HighScore" ? MainScene.HighScoreEventScreenViewId : MainScene.TotalScoreEventScreenViewId;
        var screen = EngineApp.Current.Layouts.Create<ScoreEventScreenView>("UI/ScoreEvents/ScoreEventScreenView", ServiceLocator.UI.SceneCanvas);
        // The scene drives the screen by hand, so the order matters: Init passes the ID, Setup is
        // awaited, and only then is the screen told that it is showing.
        screen.Init(null!, id);
        await screen.Setup(null);
        screen.OnShowing(back: false);
        await Touch.Wait(seconds);
    }

    private static async Task Enter(SampleScoreEvent services, int tries)
    {
        var player = GameState.Player;
        (player.PlayerStats ??= new()).GamesPlayed = 12;
        // Writes the tries to the states of both event types, so that the type need not be checked
        // here. With 0 tries there is no entry at all, as for a player who has not played.
        if (tries > 0)
        {
            player.EventHighScoreStates[SampleScoreEvent.EventId] = new() { EventId = SampleScoreEvent.EventId, NumTries = tries, NumRv = 1 };
            player.EventTotalScoreStates[SampleScoreEvent.EventId] = new() { EventId = SampleScoreEvent.EventId, NumTries = tries, NumRv = 1 };
        }

        player.GrantResource(KnownETs.ResourceEventTicket, 3, GameTime.Now, new GrantContext(GrantContextType.Admin));
        ServiceLocator.HighScoreEventManager.Init();
        ServiceLocator.TotalScoreEventManager.Init();
        await services.Enter();
        await Touch.Wait(0.5);
    }
}
