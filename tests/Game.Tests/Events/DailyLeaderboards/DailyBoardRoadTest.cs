using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A player on the daily and weekly leaderboards, in the whole game with its services.</summary>
public sealed class DailyBoardRoadTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public DailyBoardRoadTest()
    {
        // A Tuesday at noon, so that nothing ends during the test.
        _time.GoTo(DayOfWeek.Tuesday);
        _game = new StartedGame(time: _time);
    }

    private static DailyLeaderboardManager Boards => ServiceLocator.DailyLeaderboardManager;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static EventLeaderboardMember Me => Boards.FindMe(DailyLeaderboardManager.GetActive(isWeekly: false)!)!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_climbs_the_leaderboards_and_receives_each_prize_once_after_months_away()
    {
        Begin();
        _game.Tap("BoardsButton");
        _game.WaitUntil(() => _game.Find("JoinRow") is not null, 20, "There is no board to join");
        _game.PressBack();

        _game.FinishMatch(5100, 4000);
        _game.GoHome();
        int first = Me.Rank;
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 20, "The points do not arrive");

        // The services can't be reached while the next matches end, and the game is closed before they are back. One score is so high that it takes
        // undos to reach.
        _game.IsOnline = false;
        foreach (int points in new[] { 14_000, 14_900, 25_000 })
        {
            _game.FinishMatch(points, 4000);
            _game.GoHome();
        }

        _game.Reopen();
        _game.IsOnline = true;
        _game.Start();
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 60, "The points are not sent again");
        _game.GoHome();
        _game.Tap("BoardsButton");
        _game.WaitUntil(() => DailyLeaderboardManager.GetActive(isWeekly: false)!.Event.Leaderboard?.Me?.Score == 59_000, 20, "The board does not know all matches");
        Assert.True(Me.Rank < first);
        _game.Tap("WeekTab");
        _game.WaitUntil(() => Boards.FindMe(DailyLeaderboardManager.GetActive(isWeekly: true)!)?.Score == 4, 20, "The week does not know the wins");

        // Two months later, the daily and weekly leaderboards ended long ago. A single dialog shows all prizes.
        _time.Ahead += TimeSpan.FromDays(65);
        _game.Restart(typeof(EventsOverDialog));
        var ended = ((EventsOverDialogParameters)_game.Meet<EventsOverDialog>().BaseParameters).Ended;
        Assert.Contains(ended, prize => prize.EventType == "daily_leaderboard");
        int gems = Gems;

        // The game is killed before the chest is opened.
        _game.Kill();
        _game.Start();
        _game.Meet<EventsOverDialog>();
        _game.Tap("OpenButton");
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog, 20, "There is no chest");
        var chest = (ChestOverlayDialogParameters)_game.Top!.BaseParameters;
        Assert.Equal(ended.SelectMany(prize => prize.Grants).Sum(grant => grant.GrantAmount), chest.Grants.Sum(grant => grant.GrantAmount));
        _game.GoHome();
        Assert.Equal(gems, Gems);
        Assert.Empty(GameState.Player.UnseenPrizes);

        // The prizes aren't shown or paid again.
        _game.Restart(typeof(EventsOverDialog));
        Assert.Null(_game.Top);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Points_for_an_ended_leaderboard_are_dropped_and_an_open_leaderboard_switches_to_the_next()
    {
        Begin();
        _game.IsOnline = false;
        _game.FinishMatch(14_000, 4000);

        // The other players' scores are unknown, so the points are shown without a place.
        _game.TakeRewards(() => _game.FindAll<EventHUDScore>().Any(score => score.AmountLabel.Text == "14,000"));
        Assert.Equal("", _game.Find<EventHUDScore>().PlaceLabel.Text);
        _game.GoHome();

        // The points count for three leaderboards and for the weekly event.
        Assert.Equal(4, GameState.Player.EventPointsDue.Count);
        Assert.Equal(14_000, Me.Score);

        // The services are available again shortly before the end of the next day's leaderboard.
        _time.Ahead += TimeSpan.FromHours(41.8);
        _game.Reopen();
        _game.IsOnline = true;
        _game.Start();
        _game.GoHome();
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 60, "The game keeps what nobody counts any more");
        var before = DailyLeaderboardManager.GetActive(isWeekly: false)!;
        Assert.Equal([before.Event.UniqueId], GameState.Player.DailyLeaderboardState.DailyLeaderboardEventStates.Keys);
        foreach (int points in new[] { 14_900, 15_000, 14_800 })
        {
            _game.FinishMatch(points, 4000);
            _game.GoHome();
        }

        _game.Tap("BoardsButton");
        _game.WaitUntil(() => before.Event.Leaderboard?.Me is not null, 20, "The board does not know the player");
        string kind = _game.Text("KindLabel");
        var left = before.Event.EndsOn - GameTime.Now;
        _time.Ahead += left + TimeSpan.FromMinutes(1);
        _game.Run(left.TotalSeconds);
        _game.WaitUntil(() => _game.Text("KindLabel") != kind, 20, "The board does not change");
        _game.WaitUntil(() => _game.Find("JoinRow") is not null, 20, "There is no next board");

        // Once the services have counted the last matches, the prize is shown above the open leaderboard.
        _time.Ahead += TimeSpan.FromMinutes(3);
        _game.Run(120);
        _game.WaitUntil(() => _game.Top is EventOverDialog, 40, "The prize does not come");
        Assert.NotEqual(before.Event.UniqueId, DailyLeaderboardManager.GetActive(isWeekly: false)!.Event.UniqueId);
        Assert.DoesNotContain(_game.Errors, error => !error.Contains("Nobody answers", StringComparison.Ordinal));
    }

    [Fact]
    public void Leaderboard_points_and_prizes_count_once_despite_lost_responses_and_restarts()
    {
        Begin();

        // The services count the points, but their response is lost. Then the game is killed.
        int told = 0;
        _game.Answering = async (request, send) =>
        {
            var answer = await send();
            return request.RequestUri!.Query.Contains("IncrementScore", StringComparison.Ordinal) && ++told > 0 ? throw new HttpRequestException("The line is cut") : answer;
        };
        _game.FinishMatch(14_000, 4000);
        _game.GoHome();
        _game.WaitUntil(() => told > 0, 20, "The services are not told");
        _game.Reopen();
        _game.Answering = null;
        _game.Start();
        WaitForScore(14_000);

        // The services are killed while the next match ends.
        _game.GoHome();
        _game.RestartServices(() =>
        {
            _game.FinishMatch(15_000, 4000);
            _game.GoHome();
        });
        WaitForScore(29_000);
        _game.FinishMatch(15_000, 4000);
        WaitForScore(44_000);

        // A day later, the services can't be reached while the player opens the chest.
        _time.Ahead += TimeSpan.FromDays(1);
        _game.Restart(typeof(EventOverDialog));
        _game.Meet<EventOverDialog>();
        int gems = Gems;
        int won = ((EventOverDialogParameters)_game.Top!.BaseParameters).Prize!.Rewards.Single().GrantAmount;
        _game.RestartServices(() =>
        {
            _game.Tap(_game.Find("OpenButton")!, fingers: 2);
            _game.WaitUntil(() => _game.Top is EventChestOverlayDialog, 20, "There is no chest");
        });
        Assert.Equal(gems + won, Gems);

        // A new level also grants gems, at the latest after the next start.
        for (int start = 0; start < 2; start++)
        {
            _game.GoHome();
            gems = Gems;
            _game.Restart(typeof(EventOverDialog));
            Assert.Null(_game.Top);
        }

        Assert.Equal(gems, Gems);
    }

    /// <summary>The other device has a save from before the end of the match.</summary>
    [Fact]
    public void A_match_finished_on_two_devices_counts_once_on_the_leaderboard()
    {
        Begin();
        string match = "";
        _game.Finish(async () =>
        {
            match = await SampleGame.BeginBotMatch();
            await SampleGame.PlayTurns(match, 5100, 4000);
            ServiceLocator.SimulationManager.ForceSave();
            await ServiceLocator.SimulationManager.WaitUntilSaved();
        });
        string folder = Directory.CreateTempSubdirectory("device-").FullName;
        _game.CopyDevice(Path.Combine(folder, "game"));
        _game.Answering = (request, send) => request.Method == HttpMethod.Put ? throw new HttpRequestException("Nothing more is saved elsewhere") : send();
        End(_game);
        using (var other = new StartedGame(_game, folder))
        {
            other.StartToScreen();
            End(other);
            other.GoHome();
            other.Tap("BoardsButton");
            other.WaitUntil(() => DailyLeaderboardManager.GetActive(isWeekly: false)!.Event.Leaderboard?.Me is not null, 20, "The board does not know the player");
            Assert.Equal(5100, Me.Score);
        }

        Directory.Delete(folder, recursive: true);

        void End(StartedGame game)
        {
            game.Do(() => ServiceLocator.Zomper.PlayMatch(match, "test", simulateLookingForOpponent: false).WrapErrors());
            game.WaitForEnd();
            game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 20, "The points do not arrive");
        }
    }

    [Fact]
    public void An_unopened_prize_is_shown_again_after_the_game_restarts()
    {
        Begin();
        WinBoards();
        _game.Start();
        _game.Meet<EventsOverDialog>();
        int told = GameState.Player.UnseenPrizes.Count;
        int gems = Gems;
        _game.Game.Do(MainGame.Instance.Restart);
        _game.WaitUntil(() => !GameState.IsRestarting);
        _game.WaitForLoad();
        _game.Meet<EventsOverDialog>();
        Assert.Equal((gems, told), (Gems, GameState.Player.UnseenPrizes.Count));
    }

    [Fact]
    public void A_prize_does_not_cover_a_match_that_was_started_while_the_winners_were_loading()
    {
        Begin();

        // A player whose name the game doesn't know yet gets a higher place.
        using var other = new StartedGame(_game);
        TwoPlayers.At(other, () =>
        {
            Begin(other);
            Earn(other, isWeekly: false, 15_000, times: 7);
        });
        _game.Game.MakeCurrent();
        WinBoards();
        var answer = new TaskCompletionSource();
        bool hasTable = false;
        _game.Answering = async (request, send) =>
        {
            string query = request.RequestUri!.Query;
            hasTable |= query.Contains("RefreshEventLeaderboard", StringComparison.Ordinal);
            await (hasTable && query.Contains("ResolveProfiles", StringComparison.Ordinal) ? answer.Task : Task.CompletedTask);
            return await send();
        };
        _game.Start();
        _game.GoHome();
        _game.Tap("BoardsButton");
        _game.Run(1);
        _game.Tap("PlayButton");
        _game.WaitForTable();
        answer.SetResult();
        _game.Run(5);
        Assert.Null(_game.Top);
        _game.Meet<EventsOverDialog>();
    }

    /// <param name="isPrepared">
    /// True if the match takes four seconds to open. The home screen shows the league result if the services don't respond within three seconds, but
    /// by then the player is already waiting for the match.
    /// </param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Event_and_league_results_do_not_interrupt_a_match_that_was_started_while_they_were_loading(bool isPrepared)
    {
        // The same album is active during the whole test.
        _time.GoTo(new DateTimeOffset(2027, 2, 3, 12, 0, 0, TimeSpan.Zero));
        Begin();
        _game.Meet<AlbumEventIntroDialog>();
        _game.GoHome();
        _game.FinishMatch(14_000, 4000);
        _game.GoHome();
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 20, "The points do not arrive");

        // A daily leaderboard has ended, and so has the league season.
        _time.Ahead += TimeSpan.FromDays(21);
        _game.Reopen();
        var answer = new TaskCompletionSource();
        _game.Answering = async (request, send) =>
        {
            await (request.RequestUri!.Query.Contains("RefreshEventLeaderboard", StringComparison.Ordinal) ? answer.Task : Task.CompletedTask);
            return await send();
        };
        _game.StartToScreen();
        if (isPrepared)
        {
            string match = _game.StartTurn(_ => { }).Id;
            _game.Do(() => ServiceLocator.Zomper.BeginPlayPreparedMatch(match, Prepare, "test", "play_match_error").WrapErrors());
        }
        else
        {
            _game.Tap("NewGameButton");
        }

        _game.WaitForTable();
        _game.Run(5);
        Assert.Null(_game.Top);

        answer.SetResult();
        _game.Meet<LeagueRewardsDialog>();
        Assert.Empty(_game.Errors);

        static async Task<bool> Prepare()
        {
            await GameApp.Current.Waits.Seconds(4);
            return true;
        }
    }

    [Fact]
    public void Prizes_are_shown_after_the_introduction_of_a_new_album()
    {
        // Three weeks later, another album is active.
        _time.GoTo(new DateTimeOffset(2027, 1, 20, 12, 0, 0, TimeSpan.Zero));
        Begin();
        WinBoards();
        _game.StartToScreen();
        _game.Meet<AlbumEventIntroDialog>();
        _game.GoHome(typeof(EventsOverDialog));
        _game.WaitUntil(() => _game.Top is EventsOverDialog, 20, "The prizes wait for the next match");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_leaderboard_prize_is_shown_on_the_first_visit_and_the_league_result_on_the_next()
    {
        _time.GoTo(DayOfWeek.Sunday);
        Begin();
        _game.WaitUntil(() => ServiceLocator.Leagues is { IsRegistered: true, Position: > 0 }, 20, "The leagues do not open");
        Earn(_game, isWeekly: false, 15_000, times: 5);
        _time.Ahead += TimeSpan.FromDays(1);
        _game.Restart(typeof(EventOverDialog));
        _game.Meet<EventOverDialog>();
        _game.GoHome();
        Assert.NotNull(ServiceLocator.Leagues.GetFirstUnclaimedReward());

        // An offer must not be shown first, because it would delay the prize again.
        _game.HasPrompts = true;
        _game.Engine.Clock.Advance(300);
        _game.Do(() => GameState.Player.PlayerStats.GamesPlayed++);
        _game.ComeAgain();
        _game.WaitUntil(() => _game.Top is LeagueRewardsDialog, 20, "Nobody tells how the league's week ended");
        Assert.Empty(_game.Errors);
    }

    /// <summary>The player wins the daily and the weekly leaderboard. Then the game is closed for three weeks.</summary>
    private void WinBoards()
    {
        Earn(_game, isWeekly: true, 1, times: 60);
        Earn(_game, isWeekly: false, 15_000, times: 5);
        _time.Ahead += TimeSpan.FromDays(21);
        _game.Reopen();
    }

    private static void Earn(StartedGame game, bool isWeekly, int points, int times)
    {
        long board = game.Do(() => DailyLeaderboardManager.GetActive(isWeekly)!.Event.UniqueId);
        for (int i = 0; i < times; i++)
        {
            game.Do(() => GameEventManager.KeepPoints(board, points).WrapErrors());
        }

        game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 60, "The points do not arrive");
    }

    /// <summary>Waits until all points have been sent, and checks the player's score on the services' daily leaderboard.</summary>
    private void WaitForScore(int score)
    {
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 60, "The points do not arrive");
        var timed = DailyLeaderboardManager.GetActive(isWeekly: false)!.Event;
        var table = _game.Do(() => ServiceLocator.Events.Service!.RefreshLeaderboards(timed.UniqueId));
        _game.WaitUntil(() => table.IsCompleted, 20, "There is no table");
        Assert.Equal(score, timed.Leaderboard?.Me?.Score);
    }

    private void Begin() => Begin(_game);

    private static void Begin(StartedGame game)
    {
        game.StartAtHome(matches: 12);
    }
}
