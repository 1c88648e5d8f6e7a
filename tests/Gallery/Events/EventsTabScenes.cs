/*
 * Opens the lobby in different states and switches to its events tab. The scenes with an event let
 * another class prepare its card first, and then click the tab's button.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The events tab.</summary>
public static class EventsTabScenes
{
    public static async Task Ranking()
    {
        await RankingChallengeScenes.Card();
        await Touch.Click("EventsTabButton");
        await Touch.Wait(1);
    }

    public static async Task ScoreEvent()
    {
        await ScoreEventScenes.Card();
        await Touch.Click("EventsTabButton");
        await Touch.Wait(1);
    }

    public static async Task EndedScoreEvent()
    {
        await ScoreEventScenes.CardEnded();
        await Touch.Click("EventsTabButton");
        await Touch.Wait(1);
    }

    /// <summary>
    /// Enters no sample services, so no event is set up for the tab.
    /// </summary>
    public static async Task Empty()
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 12;
        SampleGame.OpenLobby();
        await Touch.Click("EventsTabButton");
        await Touch.Wait(1);
    }
}
