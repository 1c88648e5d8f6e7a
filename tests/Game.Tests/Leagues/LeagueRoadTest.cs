/*
 * Plays league seasons in a whole game with its services, and checks that cups and prizes are
 * neither lost nor counted twice. A typical test raises GamesPlayed so that the leagues open,
 * waits for the registration, earns cups through a match or Leagues.UpdateScore, and then disturbs
 * the game: the calendar jumps, the connection drops, answers get lost or the game is reopened.
 * Cups wait in GameState.Player.LeaguePointsDue until the service has counted them, so tests wait
 * for that list to become empty before they compare totals. The calendar in _time is handed to the
 * game, and after a jump Reopen and Start let the game load again at the new time.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A player's season in the leagues, in the whole game with its services.</summary>
public sealed class LeagueRoadTest : IDisposable
{
    private const int PointsForWin = 30;
    private readonly Calendar _time = new();
    /// <summary>
    /// Not readonly, because one test replaces the game that the constructor made. Dispose then
    /// ends the replacement, so whoever replaces it has to dispose the old one first.
    /// </summary>
    private StartedGame _game;

    public LeagueRoadTest() => _game = new StartedGame(time: _time);

    /// <summary>
    /// Looked up again on each access, because Reopen and a second StartedGame can change what
    /// ServiceLocator holds. A manager kept in a variable could belong to the game before.
    /// </summary>
    private static GameLeagueManager Leagues => ServiceLocator.Leagues;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_earns_cups_is_promoted_and_receives_the_league_prize_once()
    {
        _game.StartFirstMatch();
        // PlayerStats can still be null in a new game, so it is created on demand. With four games
        // played the leagues are expected to open, which the next wait checks.
        _game.Game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4);
        // Asks for a place as well as the registration, because later steps read the player's own
        // row in the league table.
        _game.WaitUntil(() => Leagues.IsRegistered && Leagues.Position > 0, 20, "The leagues do not open");

        _game.WinMatch();
        _game.Tap("CollectButton");
        _game.Tap("ClaimButton");
        _game.Tap("ClimbButton");
        _game.Tap("HomeButton");
        _game.WaitFor<LobbyScreenView>();
        int earned = Leagues.Service!.LeagueLeaderboard!.Me!.Score;
        // Either 30 or 45 cups pass, the second being one and a half times PointsForWin. The later
        // check adds to the amount that really came, so it holds for both.
        Assert.True(earned is PointsForWin or 45, $"A win brought {earned} cups");

        // The first visit shows a tutorial, which also grants cups.
        OpenLeague();
        _game.Tap("ContinueButton");
        _game.Tap("ContinueButton");
        _game.Tap("DoneButton");
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 20, "Nobody celebrates the lesson");
        _game.Run(1);
        _game.PressBack();
        // The lesson is worth 50 cups, so after a win of 30 the table must show exactly 80.
        _game.WaitUntil(() => Leagues.Service.LeagueLeaderboard.Me!.Score == earned + 50, 20, "The lesson brought nothing");
        // An entry stays in this list until the service has confirmed it, so an empty list means
        // that nothing is left to send.
        Assert.Empty(GameState.Player.LeaguePointsDue);

        // Enough cups for the first place, in amounts that the service accepts.
        _game.Game.Do(async () =>
        {
            // Eight times 500 makes 4000 cups. Each call is awaited before the next, so the
            // amounts go out one after the other.
            for (int i = 0; i < 8; i++)
            {
                await Leagues.UpdateScore(500);
            }
        });
        // This is a minimum, because the match and the lesson have already brought cups of their
        // own.
        _game.WaitUntil(() => Leagues.Service.Me!.LeaguePoints >= 4000, 20, "Cups are missing");
        Assert.Empty(_game.Errors);

        // A season lasts a week, so seven days lead into the next one at any time of the week.
        _time.Ahead += TimeSpan.FromDays(7);
        _game.Reopen();
        _game.Start();
        OpenResult();

        // The game is killed after the prize was granted, but before it was saved, so the service must still have it.
        _game.Tap("IntroButton");
        // Saving is turned off before the table page is tapped, because that tap brings the prize.
        // If it came later, the prize could already be saved and the loss would not be simulated.
        _game.Game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Tap("TableButton");
        _game.WaitUntil(() => GameState.Player.LeagueRewards.Count == 1, 20, "The prize does not come");
        _game.Run(3);
        _game.Reopen();
        _game.Start();
        // Proves that the prize really was lost with the killed game. Otherwise the second visit
        // to the result would show nothing about the service.
        Assert.Empty(GameState.Player.LeagueRewards);
        OpenResult();

        // The rewards for goals of past days have been granted by now.
        int gems = Gems;
        _game.Tap("IntroButton");
        _game.Tap("TableButton");
        _game.WaitUntil(() => GameState.Player.LeagueRewards.Count == 1, 20, "The prize does not come");
        // Both calls of Single also check that there is one rewarded season with one grant in it.
        int prize = GameState.Player.LeagueRewards.Values.Single().ResourceGrants.Single().GrantAmount;
        // The prize has been granted in two runs of the game, but the gems may grow by it once. A
        // prize of 20 must give gems + 20, not gems + 40.
        Assert.Equal((gems + prize, "Beginner2"), (Gems, Leagues.Service.CurrentLeague));

        // The game is killed while the chest is still closed.
        _game.Game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.Start();
        // Saving was off since the chest appeared, so the gems can only be here if they were saved
        // before the chest was opened.
        Assert.Equal(gems + prize, Gems);
        // The chest that was not opened must still count as unseen after the restart. It is
        // recognised by its icon.
        _game.MeetPrize(unseen => unseen.EventIcon == "icons/trophy");
        _game.GoHome();
        OpenLeague();
        _game.WaitUntil(() => Leagues.Service.LeagueLeaderboard is { Members.Count: 30 }, 20, "There is no new table");
        // With no unclaimed reward left, opening the league must not bring up the old result
        // again, which the next line checks.
        Assert.Null(Leagues.GetFirstUnclaimedReward());
        Assert.False(ServiceLocator.UI.IsDialogOpen);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The services were offline for a long time, and continue the old week until they are sure of the date.</summary>
    [Fact]
    public void Cups_earned_in_a_new_week_wait_until_the_services_have_started_that_week()
    {
        _game.StartFirstMatch();
        _game.Game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4);
        _game.WaitUntil(() => Leagues.IsRegistered && Leagues.Position > 0, 20, "The leagues do not open");
        // Eight days are more than a week, so a new season has begun whatever weekday the test
        // started on. The clock moves as part of the restart, so the services come back at the
        // later date.
        _game.RestartServices(() => _time.Ahead += TimeSpan.FromDays(8));
        _game.Reopen();
        int requests = 0;
        _game.Answering = (request, send) =>
        {
            // Counts league requests by their query and still sends every request on, so that
            // counting changes nothing. It is set before Start, so requests made while starting
            // count too.
            requests += request.RequestUri!.Query.Contains("LeagueAction", StringComparison.Ordinal) ? 1 : 0;
            return send();
        };
        _game.Start();
        // The game already knows the new season, while the player's record still belongs to the
        // old one. Cups earned now fall into this gap.
        Assert.True(Leagues.Service.PlayerSeason < Leagues.Service.CurrentSeason);
        _game.Do(() => Leagues.UpdateScore(30).WrapErrors());
        _game.Run(60);
        Assert.Single(GameState.Player.LeaguePointsDue);
        // The upper bound makes sure that the game does not keep asking without a pause while the
        // service can't take the cups. The lower bound shows that it did ask.
        Assert.InRange(requests, 1, 10);

        // After four more minutes the services are expected to accept the new date, and the
        // waiting cups must go out without a restart of the game.
        _time.Ahead += TimeSpan.FromMinutes(4);
        _game.WaitUntil(() => GameState.Player.LeaguePointsDue.Count == 0, what: "The cups are not counted");
        // Exactly 30 means that the cups were counted once, in the new season.
        Assert.Equal((Leagues.Service.CurrentSeason, 30), (Leagues.Service.PlayerSeason, Leagues.Service.Me!.LeaguePoints));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Cups_earned_while_the_clock_was_ahead_still_count_after_it_is_corrected()
    {
        _game.StartFirstMatch();
        _game.Game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4);
        _game.WaitUntil(() => Leagues.IsRegistered && Leagues.Position > 0, 20, "The leagues do not open");
        // The first pass moves the clock four weeks ahead and the second moves it back, so it ends
        // where it began. Cups from the first pass then belong to a season that lies in the
        // future.
        foreach (int days in new[] { 28, -28 })
        {
            _game.RestartServices(() => _time.Ahead += TimeSpan.FromDays(days));
            _game.Reopen();
            _game.Game.HasOwnServices = true;
            _game.Start();
            _game.Do(() => Leagues.UpdateScore(30).WrapErrors());
            _game.Run(5);
        }

        _game.WaitUntil(() => GameState.Player.LeaguePointsDue.Count == 0, what: "The cups are not counted");
        // Each of the two passes earned 30 cups, and both must be in the total after the
        // correction.
        Assert.Equal(60, Leagues.Service.Me!.LeaguePoints);
    }

    [Fact]
    public void Cups_not_yet_accepted_when_the_week_ends_count_for_the_next_week()
    {
        _game.StartFirstMatch();
        _game.Game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4);
        _game.WaitUntil(() => Leagues.IsRegistered && Leagues.Position > 0, 20, "The leagues do not open");
        int season = Leagues.Service!.CurrentSeason;
        _game.Finish(async () =>
        {
            // Fifteen times 500 is 7500 cups, more than the service accepts here, so that some are
            // still due when the week ends.
            for (int i = 0; i < 15; i++)
            {
                await Leagues.UpdateScore(500);
            }
        });
        _game.Run(5);
        int late = GameState.Player.LeaguePointsDue.Sum(points => points.Amount);
        // At least one amount of 500 must be left over, or the test would prove nothing about the
        // next week. At most four may be left.
        Assert.InRange(late, 500, 2000);

        _time.Ahead += TimeSpan.FromDays(7);
        _game.Reopen();
        _game.Start();
        _game.WaitUntil(() => GameState.Player.LeaguePointsDue.Count == 0, what: "The cups are not counted");
        // The new season starts with just the leftover cups. Those accepted earlier stay with the
        // old season.
        Assert.Equal((season + 1, late), (Leagues.Service.PlayerSeason, Leagues.Service.Me!.LeaguePoints));
    }

    /// <summary>The week ends for a player without any cups, and the services can't be reached at first.</summary>
    /// <param name="isLookingOn">True if the league table is open at that time. Otherwise a badge leads to the result.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_result_of_a_season_without_cups_is_shown_when_the_services_are_back_online(bool isLookingOn)
    {
        // Half an hour before the week ends, which leaves time to register and open the league
        // within the old season.
        _time.GoTo(DayOfWeek.Sunday, hour: 23.5);
        _game.StartFirstMatch();
        _game.Game.Do(() =>
        {
            (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4;
            // Marks the tutorial as seen. It would otherwise open with the league and grant cups,
            // and this season has to end without any.
            SetFlagCommand.Create(LeagueTutorialDialog.SeenFlag, 1).Enqueue().WrapErrors();
        });
        _game.WaitUntil(() => Leagues.IsRegistered && Leagues.Position > 0, 20, "The leagues do not open");
        OpenLeague();
        if (!isLookingOn)
        {
            _game.Tap("HomeTabButton");
        }

        int season = Leagues.Service!.CurrentSeason;
        int gems = Gems;

        // Move the clock to the last minute of the week, however long the steps so far have taken.
        _game.IsOnline = false;
        var midnight = GameTime.Now.Date.AddDays(1);
        // The time is given in nanoseconds as text: whole Unix seconds followed by nine zeros. It
        // is one minute before midnight.
        _game.Do(() => ServiceLocator.Time.Synchronize($"{(long)midnight.AddMinutes(-1).ToUnixTime()}000000000"));
        // From one minute before midnight, 100 seconds lead to 40 seconds after it, so the week
        // changes while the game is running and offline.
        _game.Run(100);
        // Puts the calendar at the same 40 seconds past midnight that the game's clock has
        // reached, so that the two agree when the connection returns.
        _time.GoTo(midnight.AddSeconds(40));
        // The current season follows from the clock alone, but the player's season changes only
        // with an answer from the service. No result can be shown before that.
        Assert.Equal((season + 1, season), (Leagues.Service.CurrentSeason, Leagues.Service.PlayerSeason));
        Assert.False(ServiceLocator.UI.IsDialogOpen);

        _game.IsOnline = true;
        if (!isLookingOn)
        {
            _game.WaitUntil(() => ((LobbyScreenView)_game.View!).LeaguesTabButton!.BadgeContainer!.ActiveSelf, 30, "Nothing leads to the result");
            _game.Tap("LeaguesTabButton");
        }

        // Nothing was won, so there is only one page.
        _game.WaitUntil(() => _game.Top is LeagueRewardsDialog, 30, "Nobody tells how the week ended");
        _game.Tap("IntroButton");
        _game.WaitUntil(() => !ServiceLocator.UI.IsDialogOpen, 20, "The week does not end");
        // The tier and the gems are unchanged, yet the ended season is recorded as a key in
        // LeagueRewards, even though nothing was won.
        Assert.Equal(("Beginner1", gems, season), (Leagues.Service.CurrentLeague, Gems, GameState.Player.LeagueRewards.Keys.Single()));
        // Waits for both sides: the game has no reward left to show, and the service no longer
        // lists one. If either remained, the result could open a second time.
        _game.WaitUntil(() => Leagues.GetFirstUnclaimedReward() is null && Leagues.Service.Me!.LeagueRewards.Count == 0, 20, "The service still tells of it");
        _game.Run(5);
        Assert.False(ServiceLocator.UI.IsDialogOpen);
    }

    [Fact]
    public void Cups_that_the_service_did_not_confirm_are_sent_again_and_counted_once()
    {
        _game.Start();
        _game.Game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4);
        _game.WaitUntil(() => Leagues.IsRegistered, 20, "The leagues do not open");

        // The service counts these cups, but its responses are lost.
        _game.Answering = async (request, send) =>
        {
            // The request is sent before the exception is thrown, so the service has counted the
            // cups while the game sees a failure. Throwing first would only simulate cups that
            // never arrived.
            var answer = await send();
            return request.RequestUri!.Query.Contains("IncrementScore") ? throw new HttpRequestException("Lost") : answer;
        };
        _game.Game.Do(() => Leagues.UpdateScore(100).WrapErrors());
        _game.Run(5);

        // These cups never reach the service.
        _game.IsOnline = false;
        _game.Game.Do(() => Leagues.UpdateScore(30).WrapErrors());
        _game.Run(1);
        // Both amounts are kept as separate entries in the order they were earned. The game can't
        // tell that the first one was counted.
        Assert.Equal([100, 30], GameState.Player.LeaguePointsDue.Select(points => points.Amount));

        _game.IsOnline = true;
        _game.Answering = null;
        // Reopening also checks that the unsent cups survive the end of the game.
        _game.Reopen();
        _game.Start();
        _game.WaitUntil(() => GameState.Player.LeaguePointsDue.Count == 0, 30, "The cups are not sent");
        // 100 and 30 make 130. If the repeated request were counted again, the table would show
        // 230. The table must not be dirty, because an outdated one could show a different score.
        _game.WaitUntil(() => Leagues.Service!.LeagueLeaderboard is { IsDirty: false, Me.Score: 130 }, 20, "The cups don't count");
    }

    /// <summary>The first device has died in the middle of a match, and its last turns weren't saved anywhere else.</summary>
    [Fact]
    public void Replaying_a_turn_on_another_device_does_not_earn_its_cups_twice()
    {
        _game.StartFirstMatch();
        _game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4);
        _game.WaitUntil(() => Leagues.IsRegistered, 20, "The leagues do not open");
        string match = "";
        _game.Finish(async () =>
        {
            match = await SampleGame.BeginBotMatch();
            await MatchPlayerTurnAcceptCommand.Create(match).Enqueue();
            // The match must be saved completely before the device is copied, so that both devices
            // hold the same match before its first turn.
            ServiceLocator.SimulationManager.ForceSave();
            await ServiceLocator.SimulationManager.WaitUntilSaved();
        });
        string folder = Directory.CreateTempSubdirectory("device-").FullName;
        _game.CopyDevice(Path.Combine(folder, "game"));
        // Failing every PUT request keeps the first device's turn from being saved elsewhere,
        // while the requests that bring the cups still pass.
        _game.Answering = (request, send) => request.Method == HttpMethod.Put ? throw new HttpRequestException("Nothing more is saved elsewhere") : send();
        int cups = PlayFourOnes(_game);
        Assert.True(cups > 0, "The turn brings no cups");
        using (var other = new StartedGame(_game, folder))
        {
            other.StartToScreen();
            // The second device plays the same turn from the same state. The service's total must
            // stay as it was after the first device, not double.
            Assert.Equal(cups, PlayFourOnes(other));
        }

        // The folder can go only now, because the second game used it until the end of the block
        // above.
        Directory.Delete(folder, recursive: true);

        // Submits the same turn for the same match on the given device and returns the player's
        // total at the service, not the gain of this turn. That is why equal results mean that the
        // turn counted once.
        int PlayFourOnes(StartedGame game)
        {
            game.Do(async () =>
            {
                var handler = new ZomperMatchHandler();
                handler.Init(match);
                await handler.SubmitPlayerTurn(2000, [new() { Rows = { new RoundBoardRowState { Dice = { 1, 1, 1, 1 } } } }], debugOpponentScore: 100);
            }).WrapErrors();
            game.Run(1);
            // The total is read only after the service has answered for all cups, as it would be
            // outdated before.
            game.WaitUntil(() => GameState.Player.LeaguePointsDue.Count == 0, 20, "The cups do not arrive");
            return Leagues.Service.Me!.LeaguePoints;
        }
    }

    /// <summary>Starts on a day that is already past, because seasons must end in tests whatever the computer's date is.</summary>
    [Fact]
    public void Players_who_were_not_promoted_stay_on_the_home_screen_after_the_league_result()
    {
        // The constructor has already started a game with this calendar. It must end before the
        // calendar is set to another time and a new game begins.
        _game.Dispose();
        _time.GoTo(new DateTimeOffset(2025, 8, 6, 12, 0, 0, TimeSpan.Zero));
        _game = new StartedGame(time: _time);
        _game.StartFirstMatch();
        _game.Game.Do(() =>
        {
            (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4;
            // Keeps the tutorial from opening, so that the league result is the only dialog this
            // test has to deal with.
            SetFlagCommand.Create(LeagueTutorialDialog.SeenFlag, 1).Enqueue().WrapErrors();
        });
        _game.WaitUntil(() => Leagues.Position > 0, 20, "The leagues do not open");
        _game.GoHome();
        _time.Ahead += TimeSpan.FromDays(7);
        _game.Reopen();
        _game.Start();
        OpenResult();
        _game.Tap("IntroButton");
        _game.Run(3);
        // A single tap must end the result, as there is no prize page for a player who was not
        // promoted.
        Assert.False(ServiceLocator.UI.IsDialogOpen);
        Assert.NotNull(_game.Find("NewGameButton"));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Finishing_the_league_tutorial_on_the_home_screen_opens_the_league_tab()
    {
        _game.StartAtHome(matches: 42);
        _game.WaitUntil(() => Leagues.IsRegistered, 20, "The leagues do not open");
        // Makes the tutorial count as unseen again, so that finishing it here has its full effect.
        _game.Do(() => SetFlagCommand.Create(LeagueTutorialDialog.SeenFlag, 0).Enqueue().WrapErrors());
        _game.Do(() => LeagueTutorialDialog.Display().WrapErrors());
        foreach (string button in new[] { "ContinueButton", "ContinueButton", "DoneButton" })
        {
            _game.Tap(button);
        }

        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog);
        _game.Run(2);
        _game.PressBack();
        // The test does not tap the tab itself. Closing the celebration must lead there.
        _game.WaitUntil(() => LobbyScreenView.Current!.LeaguesTabButton!.IsActive, 20, "It does not show the league");
        Assert.Empty(_game.Errors);
    }

    /// <summary>The player can't join a league yet, but the match end already shows cups.</summary>
    [Fact]
    public void Cups_won_before_the_player_could_join_a_league_are_added_later()
    {
        _game.StartFirstMatch();
        // The connection is cut before GamesPlayed is raised, so the player qualifies for the
        // leagues but can't register.
        _game.IsOnline = false;
        _game.Game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4);
        _game.WinMatch();
        _game.Run(3);
        Assert.False(Leagues.IsRegistered);
        // Some reward items have no grant. They become UnknownGrant, so that the list can be
        // searched without a null check.
        Assert.Contains(GrantType.LeagueScoreGrant, _game.Do(() => _game.Table.MatchEndSequence.RewardItems.Select(item => item.Grant?.GrantType ?? GrantType.UnknownGrant).ToList()));

        _game.IsOnline = true;
        // Asks for at least PointsForWin, because a win can bring more than the base amount.
        _game.WaitUntil(() => Leagues.Service!.LeagueLeaderboard is { IsDirty: false, Me.Score: >= PointsForWin }, 60, "The cups are lost");
        Assert.Empty(GameState.Player.LeaguePointsDue);
    }

    /// <summary>The player earns cups while a table is being loaded. A single further request must serve all callers.</summary>
    [Fact]
    public void Refresh_requests_made_while_the_league_table_is_loading_share_one_further_request()
    {
        _game.Start();
        _game.Game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4);
        _game.WaitUntil(() => Leagues.Position > 0, 20, "The leagues do not open");
        int asked = 0;
        var line = new TaskCompletionSource();
        _game.Answering = async (request, send) =>
        {
            if (request.RequestUri!.Query.Contains("LeagueAction=Refresh"))
            {
                asked++;
                // Holds every refresh until the test releases it. Once released, the task stays
                // completed, so the second request passes without waiting.
                await line.Task;
            }

            return await send();
        };
        bool[] came = [];
        _game.Game.Do(async () =>
        {
            var first = Leagues.RefreshLeaderboard();
            // The table becomes outdated while the first request is under way, so the answer to
            // that request is not enough for the callers that follow.
            Leagues.DirtyLeaderboard();
            came = await Task.WhenAll(first, Leagues.RefreshLeaderboard(), Leagues.RefreshLeaderboard());
        });
        _game.Run(1);
        // Released only after the game has run for a moment, so that all three calls were made
        // while the first request was held.
        line.SetResult();
        _game.WaitUntil(() => came.Length > 0, 20, "No table comes");
        Assert.Equal([true, true, true], came);
        // Three calls lead to two requests: the first one, and one shared by the two later
        // callers. A request for each call would make it three.
        Assert.Equal((2, false), (asked, Leagues.Service!.LeagueLeaderboard!.IsDirty));
    }

    /// <summary>Waits for the result, which is shown on the home screen.</summary>
    private void OpenResult()
    {
        // The dialog type names the result as the dialog expected on the way home, so that it is
        // still open afterwards.
        _game.GoHome(typeof(LeagueRewardsDialog));
        Assert.IsType<LeagueRewardsDialog>(_game.Top);
    }

    private void OpenLeague()
    {
        _game.GoHome();
        _game.Tap("LeaguesTabButton");
    }
}
