/*
 * Follows a player through high score events in a full game with its services, from the entry and
 * its price to the leaderboard and the prize. Begin places the calendar inside a six-day round and
 * starts the game, OpenEvent goes from the lobby to the event screen, and FinishMatch plays the
 * match to its end. Tests then kill the game, cut the connection or move the calendar between
 * these steps. What must survive is read from the player's state and from the event manager, by an
 * event id that is kept before time moves on.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A player takes part in score events, in the whole game with its services.</summary>
public sealed class ScoreEventRoadTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public ScoreEventRoadTest() => _game = new StartedGame(time: _time);

    private static ScoreEventManager High => ServiceLocator.HighScoreEventManager;

    private static ScoreEventManager Total => ServiceLocator.TotalScoreEventManager;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static int Tickets => GameState.Player.GetResourceValue(KnownETs.ResourceEventTicket, GameTime.Now, includeExpiring: true);

    private ScoreEventScreenView Event => _game.Find<ScoreEventScreenView>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_enters_a_score_event_is_ranked_and_receives_the_prize_once()
    {
        Begin(daysIn: 1);
        Assert.Equal("prizes", OpenEvent("prizes"));
        Assert.Equal("Free", Event.Entry.State);

        // Two taps in one frame start one match.
        _game.Tap(_game.Find("PlayButton")!, fingers: 2);
        _game.WaitForTable();
        // The id is kept because High.Active is another event, or none, once the calendar has
        // moved.
        long id = High.Active!.UniqueId;
        Assert.Equal(1, High.GetState(id)!.NumTries);
        Assert.Contains(GameState.Player.LocalMatches[High.Kind.MatchId].OpponentId, ServiceLocator.Social.Bots.BotPlayerIds);
        FinishMatch(5300);
        _game.WaitUntil(() => Event.Content.State == "standings" && High.Active!.Leaderboard?.Me?.Score == 5300, 20, "The player has no place");

        // The next match costs a video, but only one: if the game is killed after the video, the player can resume the match.
        _game.WaitUntil(() => Event.Entry.State == "Video", 5, "Nobody offers a video");
        // Two fingers again: if each tap had started a video, a second one would still be on top
        // after the first is rewarded, and the check for an empty top would fail.
        _game.Tap(_game.Find("PlayButton")!, fingers: 2);
        _game.Tap("RewardButton");
        _game.WaitForTable();
        Assert.Null(_game.Top);
        GoOn();
        // Two tries, one of them paid with a video. Resuming after the restart adds to neither
        // number.
        Assert.Equal((2, 1), (High.GetState(id)!.NumTries, High.GetState(id)!.NumRv));
        FinishMatch(4100);

        // The next match costs a ticket. The game is killed during the match, and the player resumes it.
        _game.Do(() => GameState.Player.GrantResource(KnownETs.ResourceEventTicket, 2, GameTime.Now, new GrantContext(GrantContextType.Admin)));
        _game.WaitUntil(() => Event.Entry.State == "Tickets", 5, "Nobody wants a ticket");
        _game.Tap("PlayButton");
        _game.WaitForTable();
        // One of the two tickets is gone and the third try is counted as soon as the match starts.
        // The same numbers are expected after the restart, so resuming costs nothing.
        Assert.Equal((1, 3), (Tickets, High.GetState(id)!.NumTries));
        GoOn();
        Assert.Equal((1, 3), (Tickets, High.GetState(id)!.NumTries));

        // A lower score changes nothing.
        FinishMatch(4000);
        _game.WaitUntil(() => Event.Content.State == "standings" && GameState.Player.EventPointsDue.Count == 0, 20, "The points do not arrive");
        Assert.Equal(5300, High.Active!.Leaderboard!.Me!.Score);

        // Players are reminded a few hours before the end, in the daytime, and when the next event starts.
        _game.Do(ServiceLocator.LocalNotifs.DoFullSchedule);
        var calls = ServiceLocator.LocalNotifs.PendingNotifications;
        var call = Assert.Single(calls, call => call.Body == Loc.alize(LocalizationSheet.Notifications, "event_high_score_ending"));
        var last = GameTime.Now.AddSeconds(call.TimeOffsetSeconds + 5);
        Assert.InRange((High.Active.EndsOn - last).TotalHours, 0.4, 14);
        Assert.InRange(GameTime.ToLocal(last).Hour, 9, 19);
        Assert.Contains(calls, other => other.Body == Loc.alize(LocalizationSheet.Notifications, "event_total_score_starting") && other.TimeOffsetSeconds > call.TimeOffsetSeconds);

        // Three weeks later, the prize is shown automatically, before the league's result.
        int place = High.Active.Leaderboard.Me.Rank;
        _time.Ahead += TimeSpan.FromDays(21);
        _game.Kill();
        _game.Start();
        _game.WaitUntil(() => _game.Top is not null, 40, "Nothing speaks to the player");
        Assert.True(_game.Top is EventsOverDialog, $"{_game.Top} comes in place of the prize for the place {place}");
        Assert.InRange(_game.MeetPrize(prize => prize.EventId == id).Grants.Single().GrantAmount, 2, 20);
        _game.GoHome(wanted: typeof(LeagueRewardsDialog));
        _game.Do(() => GameState.Player.PlayerStats.GamesPlayed++);
        _game.Meet<LeagueRewardsDialog>();
        // The state of the event is removed once its prize has been met, which is also what keeps
        // it from being paid again after the next restart.
        Assert.Null(High.GetState(id));

        // The game is killed before the player has seen everything.
        int gems = Gems;
        _game.Kill();
        _game.Start();
        Assert.Equal(gems, Gems);
        Assert.Null(High.GetState(id));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void No_advert_plays_if_the_player_leaves_while_the_event_is_being_entered()
    {
        Begin(daysIn: 1);
        OpenEvent("prizes");
        long id = High.Active!.UniqueId;
        // Uses up the free try without playing a match, so that the next entry is offered for a
        // video.
        _game.Do(() => High.CreateBegin(id, isRv: false).Enqueue().WrapErrors());
        _game.WaitUntil(() => Event.Entry.State == "Video", 5, "Nobody offers a video");
        // Holds back the answer to the registration until the test completes this task. The player
        // can then leave at the very moment when the entry is still undecided.
        var thinking = new TaskCompletionSource();
        bool isAsked = false;
        _game.Answering = async (request, send) =>
        {
            if (request.RequestUri!.Query.Contains("EventRegister", StringComparison.Ordinal))
            {
                isAsked = true;
                await thinking.Task;
            }

            return await send();
        };
        _game.Tap("PlayButton");
        _game.WaitUntil(() => isAsked, 20, "The services aren't asked");
        _game.Do(Event.Back);
        _game.WaitFor<LobbyScreenView>();
        // The answer arrives only now, when the lobby is already open.
        thinking.SetResult();
        // Covers three seconds of game time in steps of 0.03, so that even a brief advert is
        // noticed. The short sleeps give work on other threads real time to finish.
        for (int i = 0; i < 100; i++)
        {
            _game.Run(0.03);
            Thread.Sleep(2);
            Assert.False(AdvertBreak.Current.IsOn, "An advert comes at home");
        }
    }

    [Fact]
    public void Entering_an_event_offline_costs_nothing_and_points_earned_offline_are_sent_later()
    {
        Begin(daysIn: 1);
        _game.Do(() => GameState.Player.GrantResource(KnownETs.ResourceEventTicket, 2, GameTime.Now, new GrantContext(GrantContextType.Admin)));
        OpenEvent("prizes");
        long id = High.Active!.UniqueId;
        _game.IsOnline = false;
        _game.Tap("PlayButton");
        _game.WaitUntil(() => _game.Top is AlertDialog, 60, "Nobody tells that there is no way in");
        // No ticket is spent, and there is no state for the event, so the failed attempt doesn't
        // use up the free try either.
        Assert.Equal((2, null), (Tickets, High.GetState(id)));
        Assert.False(GameState.Player.LocalMatches.ContainsKey(High.Kind.MatchId));
        _game.Run(1);
        _game.PressBack();
        _game.Run(1);

        // The services can't be reached when the match ends, and the game is closed before they are back.
        _game.IsOnline = true;
        _game.Tap("PlayButton");
        _game.WaitForTable();
        // The connection is cut only once the table is open, because entering the event needs the
        // services.
        _game.IsOnline = false;
        FinishMatch(5400);
        _game.Kill();
        _game.IsOnline = true;
        _game.Start();
        _game.WaitUntil(() => High.Active?.State?.Scores.Values.Single() == 5400, 60, "The points are lost");
        // The single try is the one that succeeded, and it was free, so both tickets remain.
        Assert.Equal((2, 1), (Tickets, High.GetState(id)!.NumTries));
    }

    [Fact]
    public void A_match_counts_even_if_the_player_never_sees_its_result()
    {
        Begin(daysIn: 1);
        OpenEvent("prizes");
        long id = High.Active!.UniqueId;
        _game.Tap("PlayButton");
        _game.WaitForTable();
        // Plays the turns without the table, so the game can be killed a second later, before any
        // result is shown.
        _game.Do(() => SampleGame.PlayTurns(High.Kind.MatchId, 9300, 5200)).WrapErrors();
        _game.Run(1);
        _game.KillAndRestart();
        _game.WaitUntil(() => High.Active!.State!.Scores.Values.Single() == 9300, 40, "The points do not arrive");
        // The event lasts three days and was entered on its second, so four days later it is over.
        _time.Ahead += TimeSpan.FromDays(4);
        _game.Reopen();
        _game.Start();
        // The prize counts places from 1, while the leaderboard row below counts from 0. Rank 1
        // here, rank 0 there and the text "1st" are the same place.
        Assert.Equal(1, _game.MeetPrize(prize => prize.EventId == id).Rank);

        // The final leaderboard can still be opened in the events tab.
        _game.GoHome();
        _game.Tap("EventsTabButton");
        _game.Run(1);
        var row = _game.FindAll<ScoreEventCarouselItem>().First(card => card.Kind.State == High.Kind.Name);
        Assert.Equal("Done", row.Call.State);
        _game.Tap(row.SceneObject);
        _game.WaitUntil(() => _game.FindAll<ScoreEventScreenView>().FirstOrDefault() is { Content.State: "standings", Table.Me.Rank: 0 }, 20, "The table is gone");
        Assert.Equal(Loc.alize("score_event_ended_place", "place", "1st"), Event.RulesLabel.Text);
    }

    [Fact]
    public void A_match_cannot_be_started_too_close_to_the_end_of_the_event()
    {
        // A day has 1,440 minutes, so this is four minutes before the end of the three-day event.
        Begin(daysIn: 3 - (4.0 / 1440));
        OpenEvent("prizes");
        long id = High.Active!.UniqueId;
        Assert.Equal(("Late", Loc.alize("score_event_late")), (Event.Entry.State, Event.RulesLabel.Text));
        // In this state the play button starts nothing and leads back to the events tab.
        _game.Tap("PlayButton");
        _game.WaitUntil(() => _game.View is LobbyScreenView, 10, "There is no way back");
        Assert.IsType<EventsTabContent>(_game.Find<LobbyScreenView>().TabContainer.ActiveTab!.Contents);
        Assert.Null(High.GetState(id));
    }

    [Fact]
    public void A_match_only_counts_for_its_own_event_and_the_next_event_starts_with_a_new_match()
    {
        Begin(daysIn: 1);
        OpenEvent("prizes");
        long first = High.Active!.UniqueId;
        _game.Tap("PlayButton");
        _game.WaitForTable();
        // The extra die and the submitted turn mark the first match. If it were carried over into
        // the next event, the checks below would find a 6 among the dice or a turn already played.
        _game.Do(() => ServiceLocator.Zomper.GetPlayerTurnState(High.Kind.MatchId, GameState.Player).Dice.Add(6));
        _game.Do(() => MatchLocalSubmitTurnCommand.Create(High.Kind.MatchId, 900, botSubmit: false, []).Enqueue().WrapErrors());

        // The event has ended, and so has the next one of the other kind.
        _time.Ahead += TimeSpan.FromDays(6);
        _game.KillAndRestart();
        OpenEvent("prizes");
        long second = High.Active!.UniqueId;
        Assert.NotEqual(first, second);
        Assert.Equal("Free", Event.Entry.State);
        _game.Tap("PlayButton");
        _game.WaitForTable();
        var match = GameState.Player.LocalMatches[High.Kind.MatchId];
        Assert.Equal((second, 0), (match.EventId, match.GameState.Turns.Count));
        Assert.DoesNotContain(6, GameState.Player.PlayerTurnStates[High.Kind.MatchId].Dice);

        // This match ends after its event, so it must not count for the next one.
        _time.Ahead += TimeSpan.FromDays(6);
        _game.KillAndRestart();
        // The match is finished by command while a third event is running, and then opened so that
        // the player reaches its end.
        _game.Do(async () =>
        {
            await SampleGame.PlayTurns(High.Kind.MatchId, 5600, 5200);
            await ServiceLocator.Zomper.PlayMatch(High.Kind.MatchId, "test", simulateLookingForOpponent: false);
        }).WrapErrors();
        _game.WaitForEnd();
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 40, "The points stay for ever");
        // The points have left the list of due points, yet the running event has no state, so the
        // old match didn't enter the player into it.
        Assert.Null(High.Active!.State);
        Assert.Empty(_game.Errors);
    }

    /// <summary>After ten days, the services still know the event. After a month, they have deleted it.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(35)]
    public void A_clock_that_is_temporarily_ahead_does_not_end_the_event(int days)
    {
        Begin(daysIn: 0.2);
        _game.WaitUntil(() => High.Active is not null, 20, "There is no event");
        long id = High.Active!.UniqueId;
        _game.Do(() => High.CreateBegin(id, isRv: false).Enqueue().WrapErrors());
        int points = 5000;
        // The clock stays, jumps ahead and returns, so it ends where it began. The points go from
        // 5,000 to 5,100, then 5,200, and the last round reports 5,200 again.
        foreach (int ahead in new[] { 0, days, -days })
        {
            // The clock moves as part of restarting the services, and the game is reopened
            // afterwards, so both start with the new time.
            _game.RestartServices(() => _time.Ahead += TimeSpan.FromDays(ahead));
            _game.Reopen();
            _game.Game.HasOwnServices = true;
            _game.Start();
            _game.Do(() => GameEventManager.KeepPoints(id, points += ahead < 0 ? 0 : 100).WrapErrors());
            _game.Run(60);
        }

        // The try and the score reported during the jump are still there, and nothing waits to be
        // sent.
        Assert.NotNull(High.GetState(id));
        Assert.Empty(GameState.Player.EventPointsDue);
        Assert.Equal((id, 5200), (High.Active!.UniqueId, GameEventManager.GetScore(High.Active)));
    }

    /// <summary>Opens the lobby this many days after the start of a high score event.</summary>
    private void Begin(double daysIn)
    {
        // Must come before the start, so that the game finds the event already running.
        _time.GoToRound(days: 6, daysIn);
        _game.StartAtHome(matches: 12);
    }

    /// <summary>Kills the game, and resumes the match.</summary>
    private void GoOn()
    {
        _game.KillAndRestart();
        // Expects the standings, so the player must already have a score in this event. Before the
        // first score, the screen shows the prizes instead.
        OpenEvent("standings");
        Assert.Equal("Running", Event.Entry.State);
        _game.Tap("PlayButton");
        _game.WaitForTable();
    }

    private string? OpenEvent(string content)
    {
        _game.WaitUntil(() => High.Active is not null, 20, "There is no event");

        // Results of previous days are shown once the services have responded.
        _game.Run(3.5);
        _game.GoHome();
        TapCard();
        // Waits for the content that the caller expects and fails if it doesn't appear. The state
        // is read again after another 0.6 seconds, so the returned value also shows that it has
        // stayed.
        _game.WaitUntil(() => _game.View is ScoreEventScreenView { State: ScreenState.Shown } view && view.Content.State == content, 20, "The event does not open");
        _game.Run(0.6);
        return Event.Content.State;
    }

    private void TapCard()
    {
        _game.ShowCard(ScoreEventKind.HighScore.Card);
        // Cards of other kinds of event may be in the list as well, so the card is chosen by its
        // kind.
        _game.Tap(_game.FindAll<ScoreEventCarouselItem>().First(card => card.Kind.State == High.Kind.Name).SceneObject);
    }

    /// <summary>Finishes the match on the table, and returns to the event.</summary>
    private void FinishMatch(int points)
    {
        // The match stored under the high score id must exist. If it belongs to the running high
        // score event, it is the one to finish; otherwise the match of the total score event is
        // taken. Without a running event, the comparison is with 0.
        string id = GameState.Player.LocalMatches[High.Kind.MatchId].EventId == (High.Active?.UniqueId ?? 0) ? High.Kind.MatchId : Total.Kind.MatchId;
        _game.FinishScoreMatch(id, points);
    }
}
