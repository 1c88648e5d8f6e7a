namespace Studio.Game.Tests;

/// <summary>A player takes part in the ranking challenge, in the whole game with its services.</summary>
public sealed class RankingChallengeRoadTest : IDisposable
{
    private const int Turns = 10;
    private const int FirstOfDay = 15;
    private const int FirstOfWeek = 50;

    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public RankingChallengeRoadTest()
    {
        // A Tuesday at noon, so that nothing ends during the test.
        _time.GoTo(DayOfWeek.Tuesday);
        _game = new StartedGame(time: _time);
    }

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static EventInstance Today => RankingChallengeManager.Today!;

    private RankingChallengeView Challenge => _game.Find<RankingChallengeView>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_competes_for_the_best_match_and_receives_the_daily_and_weekly_prize_once()
    {
        _game.StartAtHome(matches: 42);

        // The back button returns to the events tab if the player came from there.
        _game.Tap("EventsTabButton");
        _game.WaitUntil(() => _game.FindAll<RankingChallengeCarouselView>().Any(), 20, "The tab does not know the challenge");
        TapCard();
        _game.Tap("BackButton");
        _game.WaitUntil(() => LobbyScreenView.Current is { State: ScreenState.Shown, TabContainer.ActiveTab.TabName: "events" }, 20, "The tab of events is closed");
        _game.GoHome();

        Open();
        Assert.Equal(("prizes", "Free"), (Challenge.Board.Content.State, Challenge.Entry.State));

        // Two taps in one frame start one match. The game is killed during the match, and the player resumes it.
        _game.Tap(_game.Find("PlayButton")!, fingers: 2);
        _game.WaitForTable();
        _game.SubmitRankingTurns(Turns - 1, 500);
        Restart();
        Open();
        Assert.Equal(("Running", 0), (Challenge.Entry.State, RankingChallengeManager.PlaysToday));
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.FinishRankingMatch(1, 500);
        Assert.Equal(1, RankingChallengeManager.PlaysToday);
        WaitForScore(Today, 5000);
        Assert.InRange(RankingChallengeManager.GetStandings(RankingDay.Find(GameState.Player, Today.UniqueId)!, Today).Count, 40, 60);

        // Players are reminded of the next day, but never at night.
        AssertNobodyIsWoken();
        _game.Do(ServiceLocator.LocalNotifs.DoFullSchedule);
        Assert.Contains(ServiceLocator.LocalNotifs.PendingNotifications, call => call.Title == Loc.alize(LocalizationSheet.Notifications, "ranking_challenge_new_day_title"));

        // The player doesn't pay if the services can't be reached.
        int gems = Gems;
        int cost = RankingChallengeManager.Cost;
        Assert.True(cost > 0);
        _game.IsOnline = false;
        _game.Tap("PayButton");
        _game.WaitUntil(() => _game.Top is AlertDialog, 40, "Nobody tells that the services are away");
        _game.PressBack();
        Assert.Equal(gems, Gems);
        _game.IsOnline = true;

        // The fee is paid exactly once for the match, also after a restart. The points wait until the services are available.
        _game.WaitUntil(() => _game.Top is null && Challenge.Entry.State == "Video", 20, "The player can't try again");
        _game.Tap("PayButton");
        _game.WaitForTable();
        Assert.Equal(gems - cost, Gems);
        Restart();
        Open();
        Assert.Equal(gems - cost, Gems);
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.IsOnline = false;
        _game.FinishRankingMatch(Turns, 1300);
        Restart(() => _game.IsOnline = true);
        Assert.Equal(2, RankingChallengeManager.PlaysToday);
        WaitForScore(Today, 13_000);
        WaitForScore(RankingChallengeManager.Week!, 13_000);

        // Two months later, the day and the week ended long ago. The game is killed while it shows the results.
        long day = Today.UniqueId;
        _time.Ahead += TimeSpan.FromDays(65);
        _game.Kill();
        _game.Start();
        Assert.Equal(FirstOfDay, _game.MeetPrize(prize => prize.EventId == day).Grants.Single().GrantAmount);
        gems = Gems;
        _game.Kill();
        _game.Start();
        Assert.Equal(FirstOfWeek, _game.MeetPrize(prize => prize.EventIcon == "icons/crown" && prize.EventId != day).Grants.Single().GrantAmount);
        _game.GoHome();
        Assert.Equal(gems, Gems);
        Assert.Null(RankingDay.Find(GameState.Player, day));

        Restart();
        Open();
        _game.Run(2);
        Assert.Equal((gems, 0), (Gems, ServiceLocator.RankingChallenge.Results.Count));
        Assert.Equal("Free", Challenge.Entry.State);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Checks the reminders in several time zones, because the days of an event start at the same moment everywhere.</summary>
    private void AssertNobodyIsWoken()
    {
        string[] keys =
        [
            "ranking_challenge_new_day_body", "ranking_challenge_weekly_end_body", "daily_leaderboard_starting", "weekly_leaderboard_ending_2",
            "weekly_leaderboard_ending_1", "event_high_score_starting", "event_total_score_starting", "league_ended",
        ];
        var zone = _game.Engine.Clock.Zone;
        foreach (int hours in new[] { -8, -5, 0, 1, 9 })
        {
            _game.Engine.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("Home", TimeSpan.FromHours(hours), "Home", "Home");
            _game.Do(ServiceLocator.LocalNotifs.DoFullSchedule);
            foreach (string key in keys)
            {
                var calls = ServiceLocator.LocalNotifs.PendingNotifications.Where(call => call.Body == Loc.alize(LocalizationSheet.Notifications, key)).ToList();
                Assert.NotEmpty(calls);
                Assert.All(calls, call => Assert.InRange(GameTime.ToLocal(GameTime.Now.AddSeconds(call.TimeOffsetSeconds + 5)).TimeOfDay.TotalHours, 9, 20));
            }
        }

        _game.Engine.Clock.Zone = zone;
    }

    private void WaitForScore(EventInstance timed, int score) =>
        _game.WaitUntil(() => timed.Leaderboard?.Me?.Score == score && GameState.Player.EventPointsDue.Count == 0, 60, $"The services do not know of {score} points");

    private void Restart(Action? meanwhile = null)
    {
        _game.Kill();
        meanwhile?.Invoke();
        _game.Start();
        _game.GoHome();
    }

    /// <summary>Opens the challenge with its card on the home screen.</summary>
    private void Open()
    {
        _game.WaitUntil(() => RankingChallengeManager.IsActive, 20, "There is no challenge");
        _game.ShowCard(RankingChallengeFeature.Card);
        TapCard();
    }

    private void TapCard() => _game.OpenEvent<RankingChallengeView>(() => _game.FindAll<RankingChallengeCarouselView>()[0].SceneObject);
}
