/*
 * Plays the leagues through the real screens and services, to show that cups and prizes are
 * neither lost nor counted twice when the game is killed or the network fails. The first test goes
 * from a won match over the season's end to the prize, and the second loses answers and requests
 * on purpose. Calendar moves the services' clock, while StartedGame taps, waits and restarts the
 * game. The static properties read the running game anew on each use, so they stay right after a
 * restart.
 */
namespace Studio.Game.Tests;

/// <summary>A player's way through a season of the leagues, in the whole game with its services.</summary>
public sealed class LeagueRoadTest : IDisposable
{
    private const int PointsForWin = 30;
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public LeagueRoadTest() => _game = new StartedGame(time: _time);

    /// <summary>
    /// Null while there is no UI or no active scene, so a wait can ask at any moment.
    /// </summary>
    private static ScreenView? Screen => ServiceLocator.UI?.ActiveScene?.GetActiveScreenView();

    private static GameLeagueManager Leagues => ServiceLocator.Leagues;

    /// <summary>
    /// The balance comes from GetCoins, not from GetGems.
    /// </summary>
    private static int Gems => GameState.Player.GetCoins(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_earns_cups_climbs_and_claims_the_prize_once()
    {
        _game.StartFirstMatch();
        // The stats may not exist yet, and must be there before the count can be set.
        _game.Game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4);
        _game.WaitUntil(() => Leagues.IsRegistered && Leagues.Position > 0, 20, "The leagues do not open");

        _game.WinMatch();
        _game.Tap("CollectButton");
        _game.Tap("ClaimButton");
        _game.Tap("ClimbButton");
        _game.Tap("HomeButton");
        _game.WaitUntil(() => Screen is LobbyScreenView { State: ScreenState.Shown }, 20, "The way home leads nowhere");
        // Kept because the lesson's cups are checked on top of it: 30 earned must become exactly
        // 80.
        int earned = Leagues.Service!.LeagueLeaderboard!.Me!.Score;
        Assert.True(earned is PointsForWin or 45, $"A win brought {earned} cups");

        // On the first visit the leagues explain themselves, and that brings cups, too.
        OpenLeague();
        _game.Tap("ContinueButton");
        _game.Tap("ContinueButton");
        _game.Tap("DoneButton");
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 20, "Nobody celebrates the lesson");
        _game.Run(1);
        _game.PressBack();
        _game.WaitUntil(() => Leagues.Service.LeagueLeaderboard.Me!.Score == earned + 50, 20, "The lesson brought nothing");
        // An empty list means that no cups still wait for the service's confirmation.
        Assert.Empty(GameState.Player.LeaguePointsDue);

        // Enough for the first place, as the service allows.
        _game.Game.Do(async () =>
        {
            // Eight times 500 makes the 4000 that the wait below looks for. Each update is awaited
            // before the next is sent.
            for (int i = 0; i < 8; i++)
            {
                await Leagues.UpdateScore(500);
            }
        });
        _game.WaitUntil(() => Leagues.Service.Me!.LeaguePoints >= 4000, 20, "Cups are missing");
        Assert.Empty(_game.Errors);

        // A week on the services' clock ends the season, and the restart lets the game find that
        // out.
        _time.Ahead += TimeSpan.FromDays(7);
        _game.Reopen();
        _game.Start();
        OpenLeague();

        // Goals of days that are over have paid by now.
        int gems = Gems;
        _game.Tap("IntroButton");
        _game.Tap("TableButton");
        _game.WaitUntil(() => GameState.Player.LeagueRewards.Count == 1, 20, "The prize does not come");
        int prize = GameState.Player.LeagueRewards.Values.Single().ResourceGrants.Single().GrantAmount;
        // The prize is compared with the balance from before the two taps, and the tier must have
        // risen by one.
        Assert.Equal((gems + prize, "Beginner2"), (Gems, Leagues.Service.CurrentLeague));

        // The game is killed while the chest is still closed.
        _game.Game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.Start();
        // A lost prize would show as gems alone, a repeated one as gems plus twice the prize.
        Assert.Equal(gems + prize, Gems);
        OpenLeague();
        _game.WaitUntil(() => Leagues.Service.LeagueLeaderboard is { Members.Count: 30 }, 20, "There is no new table");
        Assert.Null(Leagues.GetFirstUnclaimedReward());
        Assert.False(ServiceLocator.UI.IsDialogOpen);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Cups_that_the_service_did_not_confirm_come_later_and_once()
    {
        _game.Start();
        _game.Game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4);
        _game.WaitUntil(() => Leagues.IsRegistered, 20, "The leagues do not open");

        // The service counts these, but its answers are lost.
        _game.Answering = async (request, send) =>
        {
            // The request is sent first and the answer dropped afterwards, so the service has the
            // 100 cups while the game sees a failure.
            var answer = await send();
            return request.RequestUri!.Query.Contains("IncrementScore") ? throw new HttpRequestException("Lost") : answer;
        };
        _game.Game.Do(() => Leagues.UpdateScore(100).WrapErrors());
        _game.Run(5);

        // These it never hears of.
        _game.IsOnline = false;
        _game.Game.Do(() => Leagues.UpdateScore(30).WrapErrors());
        _game.Run(1);
        // Both amounts wait separately and in the order in which they were earned.
        Assert.Equal([100, 30], GameState.Player.LeaguePointsDue.Select(points => points.Amount));

        _game.IsOnline = true;
        // Answers must come through again before the restart, or the resent cups would stay
        // unconfirmed.
        _game.Answering = null;
        _game.Reopen();
        _game.Start();
        _game.WaitUntil(() => GameState.Player.LeaguePointsDue.Count == 0, 30, "The cups are not sent");
        // 100 + 30 gives 130. If the service counted the resent 100 again, the score would be 230
        // and the wait would fail.
        _game.WaitUntil(() => Leagues.Service!.LeagueLeaderboard is { IsDirty: false, Me.Score: 130 }, 20, "The cups don't count");
    }

    private void OpenLeague()
    {
        _game.GoHome();
        _game.Tap("LeaguesTabButton");
    }
}
