using System.Diagnostics;

namespace Studio.Game.Tests;

/// <summary>A player takes part in weekly events, in the whole game with its services.</summary>
public sealed class WeekEventRoadTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;
    private int _claims;

    public WeekEventRoadTest() => _game = new StartedGame(time: _time);

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static EventInstance Event => WeekEventManager.Current!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Fifteen_wins_earn_the_weekly_chest_only_once()
    {
        Begin(daysIn: 1);
        long id = Event.UniqueId;
        _game.WinMatch();
        _game.GoHome();
        _game.WaitUntil(() => Event.State?.Scores.Values.Single() == 1, 20, "The win does not count");
        _game.Tap("EventButton");
        _game.WaitUntil(() => _game.Top is EventDetailsDialog { Content.State: "goal" }, 20, "The event does not open");
        Assert.Equal("1/15", _game.Find<EventDetailsDialog>().Progress.Label!.Text);
        _game.Run(1);
        _game.PressBack();
        for (int wins = 1; wins < 14; wins++)
        {
            _game.Do(() => GameEventManager.KeepPoints(id, 1).WrapErrors());
        }

        _game.WinMatch();
        _game.WaitUntil(() => Event.State?.Scores.Values.Single() == 15, 20, "Wins are lost");

        // The goal has been reached, so another win must not add anything to the event.
        _game.WinMatch();
        Assert.DoesNotContain(_game.Table.MatchEndSequence.Summary.Brought.EventStands, stand => stand.EventId == id && stand.ScoreAfter > stand.Score);

        // The services record the prize as claimed, but the game is killed before it is saved.
        _game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        int gems = Gems;
        var claim = _game.Do(ServiceLocator.Events.CheckForClaimableThresholdRewards);
        _game.WaitUntil(() => claim.IsCompleted, 20, "Nobody answers");
        Assert.Equal(gems + 4, Gems);
        _game.Reopen();

        // The prize is still granted at the next start, even if the event has ended.
        _time.Ahead += TimeSpan.FromDays(5);
        _game.Start();

        // The matches may have completed a randomly chosen daily task or goal, whose reward has since been granted automatically.
        Assert.Equal(gems, Gems - AchievementsManager.GetUnseenPay().Where(grant => grant.GrantSubjectId == KnownETs.Gems).Sum(grant => grant.GrantAmount));
        Assert.Equal(4, _game.MeetPrize(prize => prize.EventId == id).Grants.Single().GrantAmount);

        // The game is killed before the player has opened the prize. It is shown again, but not paid again.
        Assert.Contains(id, GameState.Player.ClaimedEventRewards);
        int paid = Gems;
        _game.Kill();
        _game.Start();
        _game.MeetPrize(prize => prize.EventId == id);
        Assert.Equal(paid, Gems);
        _game.GoHome();
        Assert.Equal((0, 0), (ServiceLocator.WeekEvents.Count, GameState.Player.UnseenPrizes.Count));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Points_that_reach_the_services_after_the_event_ended_do_not_count_toward_its_prize()
    {
        Begin(daysIn: 6.99);
        long id = Event.UniqueId;
        for (int i = 0; i < 13; i++)
        {
            _game.Do(() => GameEventManager.KeepPoints(id, 14_000).WrapErrors());
        }

        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 20, "The points do not arrive");
        _game.IsOnline = false;
        _game.FinishMatch(15_000, 4000);
        _game.GoHome();
        _game.Tap("EventButton");
        _game.WaitUntil(() => _game.Top is EventDetailsDialog { Content.State: not "loading" }, 40, "The event does not open");
        _game.PressBack();

        // The game stays open when the event ends, but doesn't know about the prize yet.
        int gems = Gems;
        _time.Ahead += TimeSpan.FromMinutes(20);
        _game.Run(20 * 60);
        Assert.Equal((0, gems), (ServiceLocator.WeekEvents.Count, Gems));
        _game.IsOnline = true;
        _game.Run(700);
        _game.WaitUntil(() => ServiceLocator.WeekEvents.Count == 1, 40, "There is no prize");
        Assert.DoesNotContain(GameState.Player.EventPointsDue, points => points.EventId == id);
        Assert.Equal(13 * 14_000, GameEventManager.GetScore(ServiceLocator.Events.GetEvent(id)!));
        _game.GoHome();
        _game.Tap("EventButton");
        _game.WaitUntil(() => _game.Top is EventChestOverlayDialog, 20, "There is no chest");
        Assert.InRange(Gems - gems, 8, 20);
    }

    [Fact]
    public void Only_one_chest_opens_if_the_player_taps_while_it_opens_automatically()
    {
        Begin(daysIn: 1);
        var answer = ReachGoal();

        // The home screen opens the chest automatically, while the player taps its button with two fingers.
        _game.Do(() => _game.Find<HomeTabContent>().PromptInterstitial().WrapErrors());
        _game.WaitUntil(() => _claims == 1, 20, "The chest does not come by itself");
        int gems = Gems;
        _game.Tap(_game.Find("EventButton")!, fingers: 2);
        answer.SetResult();
        _game.WaitUntil(() => _game.Top is EventChestOverlayDialog, 20, "There is no chest");
        while (_game.Top is EventChestOverlayDialog)
        {
            _game.Run(1);
            _game.PressBack();
        }

        _game.WaitUntil(() => _game.Top is not null, 20, "The button does not open the event");
        Assert.IsType<EventDetailsDialog>(_game.Top);
        Assert.Equal((gems + 4, 1), (Gems, _claims));
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_event_chest_that_loads_late_or_fails_to_load_does_not_cover_the_next_match(bool isOpened)
    {
        Begin(daysIn: 1);
        string match = _game.StartTurn(_ => { }).Id;
        _game.GoHome();
        var answer = ReachGoal();
        int gems = Gems;
        _game.Tap("EventButton");
        _game.OpenMatch(match);
        if (!isOpened)
        {
            answer.SetException(new HttpRequestException("Nobody answers"));
            _game.Run(60);
            Assert.Equal((gems, null), (Gems, _game.Top));
            return;
        }

        answer.SetResult();
        _game.WaitUntil(() => Gems == gems + 4, 20, "Nobody pays");
        _game.Run(3);
        Assert.Null(_game.Top);

        _game.Meet<EventChestOverlayDialog>();
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// The home screen has requested a chest, and a new level is to be shown after it. The response arrives during the transition to the next match.
    /// The chest is then either granted, or turns out to be claimed already, so that the level would be shown next.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Home_screen_prompts_do_not_appear_while_a_match_is_opening(bool isChestDue)
    {
        Begin(daysIn: 1);
        string match = _game.StartTurn(_ => { }).Id;
        _game.GoHome();
        var answer = ReachGoal();
        var level = new LevelState { LevelIndex = 4, SeenLevelIndex = 3, UnseenGrants = { Grant.OfResource(KnownETs.Gems, 10) } };
        int gems = Gems;
        var told = _game.Do(() =>
        {
            GameState.Player.LevelState[LevelManager.PlayerLevelConfig] = level;
            return _game.Find<HomeTabContent>().PromptInterstitial();
        });
        _game.WaitUntil(() => _claims == 1, 20, "The chest does not come by itself");
        _game.Do(() => ServiceLocator.Zomper.PlayMatch(match, "test", simulateLookingForOpponent: false).WrapErrors());
        var lobby = _game.Find<LobbyScreenView>();
        _game.WaitUntil(() => lobby.State == ScreenState.Hidding, 20, "The match does not come");

        // Render frames without advancing the clock, so that the transition doesn't finish.
        if (!isChestDue)
        {
            GameState.Player.ClaimedEventRewardThresholds[Event.UniqueId] = 1;
        }

        answer.SetResult();
        for (var passed = Stopwatch.StartNew(); !(isChestDue ? Gems > gems : told.IsCompleted) && _game.Top is null && passed.Elapsed.TotalSeconds < 20;)
        {
            _game.Engine.Frame(0);
            Thread.Sleep(1);
        }

        Assert.Equal(ScreenState.Hidding, lobby.State);
        _game.WaitForTable();
        _game.Run(2);
        Assert.Null(_game.Top);
        _game.Leave();
        _game.WaitUntil(() => _game.Top is not null, 20, "Nobody tells it at home");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Weekend_matches_score_on_the_event_leaderboard_and_win_a_prize()
    {
        Begin(daysIn: 4.2);
        long id = Event.UniqueId;
        _game.FinishMatch(5100, 5200);

        // The match end shows the daily leaderboard first, then the event.
        _game.WaitUntil(() => _game.FindAll<EventHUDScore>().Any(score => score.ScoreIcon.Sprite?.Name == EventHudButton.GetIcon(Event)), 20, "The match does not tell of the event");
        _game.WaitUntil(() => _game.Find<EventHUDScore>().AmountLabel.Text == "5,100", 10, "The points of the match do not arrive");
        _game.Tap("EventHUDScore");
        _game.WaitUntil(() => _game.Top is EventDetailsDialog, 20, "The score does not lead to the event");
        _game.PressBack();
        _game.GoHome();
        _game.Tap("EventButton");
        _game.WaitUntil(() => Event.Leaderboard?.Me?.Score == 5100, 20, "The player has no place");
        _game.WaitUntil(() => _game.Find<EventTable>().Me is not null, 20, "The table does not show the player");
        _game.Run(1);
        _game.PressBack();

        // The player earns many points at the weekend, and is then away for three weeks.
        _game.Do(() => GameEventManager.KeepPoints(id, 14_000).WrapErrors());
        for (int i = 0; i < 12; i++)
        {
            _game.Do(() => GameEventManager.KeepPoints(id, 14_000).WrapErrors());
        }

        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 20, "The points do not arrive");
        _time.Ahead += TimeSpan.FromDays(21);
        _game.Reopen();
        _game.Start();
        Assert.InRange(_game.MeetPrize(prize => prize.EventId == id).Grants.Single().GrantAmount, 8, 20);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Opens the lobby this many days after a Monday morning.</summary>
    private void Begin(double daysIn)
    {
        _time.GoToRound(days: 7, daysIn);
        _game.StartAtHome(matches: 12);
        _game.WaitUntil(() => WeekEventManager.Current is { HasStarted: true }, 20, "There is no event");
    }

    /// <summary>Adds enough wins for the chest. The services only respond to the claim when the returned task is completed.</summary>
    private TaskCompletionSource ReachGoal()
    {
        for (int wins = 0; wins < 15; wins++)
        {
            _game.Do(() => GameEventManager.KeepPoints(Event.UniqueId, 1).WrapErrors());
        }

        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0 && ServiceLocator.WeekEvents.Count == 1, 20, "Wins are lost");
        var answer = new TaskCompletionSource();
        _game.Answering = async (request, send) =>
        {
            if (request.RequestUri!.Query.Contains("ClaimThresholdRewards", StringComparison.Ordinal))
            {
                _claims++;
                await answer.Task;
            }

            return await send();
        };
        return answer;
    }
}
