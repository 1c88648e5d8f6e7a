/*
 * Sets up gallery scenes for the divisions: the season screen, the card, the dialogs for promotion
 * and relegation, and the end of matches that continue or finish a season. Play comes first in
 * each of them, because it writes the division and the results so far into the player's state,
 * which the views then read. OpenScreen, Show and EndMatch build on Play for the screen, for a
 * dialog over the lobby and for a finished match. Results are written as a string in which W is a
 * win.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The seasons, in which players are promoted and relegated between ten divisions.</summary>
public static class DivisionScenes
{
    /// <summary>
    /// The number of games that Play writes to the player's statistics, so that the seasons are
    /// open in the scenes.
    /// </summary>
    private const int Unlocked = 30;

    public static Task NotPlayed() => OpenScreen(0, "");

    public static Task Rising() => OpenScreen(7, "WWLWLW", promoted: 3, relegated: 1);

    public static Task Falling() => OpenScreen(3, "LLLWLL", promoted: 12, relegated: 5, champion: 1);

    public static Task ForTheTitle() => OpenScreen(6, "WWWWWLWW", promoted: 4);

    public static Task Top() => OpenScreen(1, "WLWLWWLWL", promoted: 2048, relegated: 1999, champion: 1024);

    public static async Task Card()
    {
        Play(4, "WWLWLWWW");
        await SampleGame.OpenCard(ZomperSeasonsFeature.Card);
    }

    /// <summary>The button with the player's division in a full feature bar.</summary>
    public static Task Pill()
    {
        Play(4, "WWLWLWWW");
        return LobbyScenes.SixtyMatches();
    }

    public static async Task Announcement()
    {
        Play(0, "");
        SampleGame.Announce(KnownETs.FeatureZomperSeasons);
        await Touch.Wait(1);
    }

    public static async Task Rules()
    {
        await Rising();
        await Touch.Click("HelpButton");
        await Touch.Wait(1);
    }

    public static Task Promoted() => Show(() => ZomperSeasonsCelebrationDialog.Display(ZomperSeasonsOutcome.Promoted, 10));

    public static Task Champion() => Show(() => ZomperSeasonsCelebrationDialog.Display(ZomperSeasonsOutcome.Champion, 10));

    public static Task ChampionOfAll() => Show(() => ZomperSeasonsCelebrationDialog.Display(ZomperSeasonsOutcome.Champion, 1));

    public static Task WentUp() => Show(() => ZomperSeasonsSeasonCompletedDialog.Display(ZomperSeasonsOutcome.Promoted, 3));

    public static Task WentDown() => Show(() => ZomperSeasonsSeasonCompletedDialog.Display(ZomperSeasonsOutcome.Relegated, 10));

    public static Task Remained() => Show(() => ZomperSeasonsSeasonCompletedDialog.Display(ZomperSeasonsOutcome.Remain, 1));

    /// <summary>
    /// The previous division is set inside the callback, because Show calls Play first and only
    /// then displays the dialog. Both divisions are 1 here, so the champion stays where he is.
    /// </summary>
    public static Task RemainedChampion() => Show(() =>
    {
        ServiceLocator.ZomperSeasons.GetState().PreviousDivision = 1;
        return ZomperSeasonsSeasonCompletedDialog.Display(ZomperSeasonsOutcome.Champion, 1);
    });

    public static Task Intro()
    {
        Play(9, "WWLWW");
        return MatchScenes.Open(PlayerTurnStatus.Intro);
    }

    public static Task MatchWon() => EndMatch(8, "WWLW", 5150, 4300);

    public static Task MatchLost() => EndMatch(2, "LLWLL", 3200, 5050);

    /// <summary>
    /// The nine results hold five wins, and winning this match 5150 to 4300 adds the sixth.
    /// </summary>
    public static Task SeasonWon() => EndMatch(7, "WWLWLWLWL", 5150, 4300);

    /// <summary>
    /// The win streak, the piggy bank and the end of a season are shown one after the other. Then the next season and the daily goals appear beside
    /// the buttons.
    /// </summary>
    public static async Task AllAtOnce()
    {
        // The order matters: Play sets the number of games to 30, so the statistics with 60 games
        // and a streak of 3 must replace it afterwards.
        await AchievementScenes.Play(20, 0.6);
        Play(7, "WWLWLWLWL");
        SampleLeague.Join();
        GameState.Player.PlayerStats = new() { GamesPlayed = 60, CurrentWinStreak = 3 };
        await MatchEndScenes.Open(5150, 4300);
        await Touch.Click("CollectButton");
        // The long wait covers the dialogs that follow each other on their own, before the button
        // to continue can be clicked.
        await Touch.Wait(10);
        await Touch.Click("ContinueButton");
        await Touch.Wait(4);
    }

    /// <summary>
    /// The match is lost as well, so the season has nine losses and no win.
    /// </summary>
    public static Task SeasonLost() => EndMatch(9, "LLLLLLLL", 3200, 5050);

    /// <summary>
    /// The results are those before the match. The match itself is decided by the scores, the
    /// player's first, and adds one more result.
    /// </summary>
    private static async Task EndMatch(int division, string results, int score, int opponent)
    {
        Play(division, results);
        await MatchEndScenes.Open(score, opponent);
        await Touch.Click("CollectButton");
        await Touch.Wait(5);
    }

    private static async Task OpenScreen(int division, string results, int promoted = 0, int relegated = 0, int champion = 0)
    {
        Play(division, results);
        var state = ServiceLocator.ZomperSeasons.GetState();
        (state.TimesPromoted, state.TimesRelegated, state.TimesChampion) = (promoted, relegated, champion);
        // A player who was never promoted has no previous division, which is 0. Otherwise he is
        // shown as coming from the one below: in division 7 the previous one is 8.
        state.PreviousDivision = promoted == 0 ? 0 : division + 1;
        // The view is created directly on the canvas and not by navigation, so Init and OnShowing
        // have to be called here, in this order.
        var screen = EngineApp.Current.Layouts.Create<ZomperSeasonsView>("UI/ZomperSeasons/ZomperSeasonsView", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, MainScene.ZomperSeasonsViewId);
        screen.OnShowing(back: false);
        await Touch.Wait(1);
    }

    private static async Task Show(Func<Task> dialog)
    {
        // The division is only a backdrop, since the dialogs get their outcome and division as
        // arguments.
        Play(5, "");
        SampleGame.OverLobby(() => dialog());
        await Touch.Wait(1.5);
    }

    /// <summary>
    /// Results are appended and not replaced, so a second call on the same state would lengthen the
    /// season. "WWL" adds true, true, false, and any character other than W counts as a loss.
    /// </summary>
    private static void Play(int division, string results)
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = Unlocked;
        var state = ServiceLocator.ZomperSeasons.GetState();
        state.CurrentDivision = division;
        state.CurrentSeasonResults.Add(results.Select(result => result == 'W'));
    }
}
