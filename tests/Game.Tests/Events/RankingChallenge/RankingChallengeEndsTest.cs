/*
 * Plays ranking challenge matches in a full game whose calendar the tests move, so that a day or a
 * week ends during a match, before its result is seen or before its prize is paid. Begin sets the
 * calendar, starts the game and opens the challenge; after a restart, a test calls Open again to
 * reach the entry button. Today follows the calendar, so a test keeps the id of a day before
 * moving on and later uses it to look up plays or prizes of that day.
 */
using System.Globalization;

namespace Studio.Game.Tests;

/// <summary>Days and weeks of the ranking challenge that end at a bad moment, and impatient players.</summary>
public sealed class RankingChallengeEndsTest : IDisposable
{
    /// <summary>
    /// Tests split a match around an interruption, such as 9 turns before and 1 after, and 10 turns
    /// of 500 points make the expected 5000.
    /// </summary>
    private const int Turns = 10;
    private const int FirstOfDay = 15;
    private const int FirstOfWeek = 50;

    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public RankingChallengeEndsTest() => _game = new StartedGame(time: _time);

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static EventInstance Today => RankingChallengeManager.Today!;

    private RankingChallengeView Challenge => _game.Find<RankingChallengeView>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_match_finished_after_its_day_ended_scores_for_the_next_day_without_using_up_a_try()
    {
        // A new day starts at six, during this match.
        Begin(hour: 5.9);
        long first = Today.UniqueId;
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.SubmitRankingTurns(Turns - 1, 500);
        // At 5.9, which is 5:54, about six minutes are left. The span is read before the calendar
        // moves, because Today changes with it, and the running game then advances by the same
        // span plus a minute.
        var left = Today.EndsOn - GameTime.Now;
        _time.Ahead += left + TimeSpan.FromMinutes(1);
        _game.Run(left.TotalSeconds + 60);
        _game.FinishRankingMatch(1, 500);
        long second = Today.UniqueId;
        Assert.NotEqual(first, second);
        _game.WaitUntil(() => Today.Leaderboard?.Me?.Score == 5000, 40, "The points are lost");
        // The try stays with the day on which the match began, although its 5000 points are on the
        // next day's leaderboard. That is why the entry is still free.
        Assert.Equal((1, 0), (Plays(first), Plays(second)));
        Assert.Equal("Free", Challenge.Entry.State);

        // A match that was paid for and then left can be resumed on the next day.
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.FinishRankingMatch(Turns, 300);
        _game.WaitUntil(() => Challenge.Entry.State == "Video", 20, "There is no second match");
        int gems = Gems;
        _game.Tap("PayButton");
        _game.WaitForTable();
        Assert.True(Gems < gems);
        // One turn is played before leaving and nine after the restart, so the 5000 points
        // expected below include the turn from the day before.
        _game.SubmitRankingTurns(1, 500);
        _game.Leave();
        _time.Ahead += TimeSpan.FromDays(1);
        _game.KillAndRestart();
        Open();
        _game.WaitUntil(() => Challenge.Entry.State == "Running", 20, "What was paid is lost");
        _game.Tap("PlayButton");
        _game.WaitForTable();
        // The resumed match shows the task of a first match, although the day on which it was paid
        // already had a finished one.
        Assert.Equal(Loc.alize("ranking_challenge_task_first"), _game.Do(() => MatchKind.Of(_game.Table.Visit!.Match) is SoloMatch kind ? kind.GetTask(_game.Table.Visit.Match) : ""));
        _game.FinishRankingMatch(Turns - 1, 500);
        _game.WaitUntil(() => Today.Leaderboard?.Me?.Score == 5000, 40, "The points are lost");
        Assert.Equal((2, 0), (Plays(second), RankingChallengeManager.PlaysToday));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_match_finished_offline_after_its_day_ended_still_counts_for_the_week()
    {
        Begin(hour: 5.9);
        long first = Today.UniqueId;
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.SubmitRankingTurns(Turns - 1, 500);
        // The connection goes before the last turn, so the finished match can't be reported until
        // the game starts again a day later.
        _game.IsOnline = false;
        var left = Today.EndsOn - GameTime.Now;
        _time.Ahead += left + TimeSpan.FromMinutes(1);
        _game.Run(left.TotalSeconds + 60);
        _game.FinishRankingMatch(1, 500);
        Assert.NotEqual(first, Today.UniqueId);
        _game.Kill();
        _time.Ahead += TimeSpan.FromDays(1);
        _game.Reopen();
        _game.IsOnline = true;
        _game.Start();
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 40, "The points do not arrive");
        // An empty list of due points doesn't renew the week's leaderboard held by the game, so it
        // is fetched before its score is checked.
        _game.Do(() => ServiceLocator.Events.FetchTable(RankingChallengeManager.Week!).WrapErrors());
        _game.WaitUntil(() => RankingChallengeManager.Week?.Leaderboard?.Me?.Score == 5000, 20, "The week lacks the match");
    }

    /// <summary>The game is killed before the player has seen the result, which is then shown a day later.</summary>
    [Fact]
    public void An_unseen_match_result_is_shown_again_the_next_day_with_its_original_rewards()
    {
        Begin(hour: 12);
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.SubmitRankingTurns(Turns, 500);
        _game.WaitUntil(() => _game.Top is RankingChallengeFinishedDialog, 20, "The match has no end");
        // Rewards reads the dialog that is open now, so this list is kept for comparison with the
        // dialog after the restart. It must not be empty, or two empty lists would pass as equal.
        var rewards = Rewards;
        Assert.NotEmpty(rewards);
        _time.Ahead += TimeSpan.FromDays(1);
        _game.KillAndRestart();
        Open();
        // All ten turns are played, but the entry stays at Running until the player has seen the
        // result, and the play button leads straight to it.
        _game.WaitUntil(() => Challenge.Entry.State == "Running", 20, "Nothing leads to the end");
        _game.Tap("PlayButton");
        _game.WaitUntil(() => _game.Top is RankingChallengeFinishedDialog, 20, "The end is not told");
        Assert.Equal(("more", 0), (_game.Find<RankingChallengeFinishedDialog>().Score.State, RankingChallengeManager.PlaysToday));
        Assert.Equal(rewards, Rewards);
        _game.Run(1);
        _game.PressBack();
        _game.WaitUntil(() => _game.Screen is null && Challenge.Entry.State == "Free", 20, "Today's match is not free");
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Items that carry no grant are left out.
    /// </summary>
    private List<Grant> Rewards => [.. _game.Find<RankingChallengeFinishedDialog>().RewardItems.Select(item => item.Grant).OfType<Grant>()];

    [Fact]
    public void The_daily_prize_is_still_paid_if_its_leaderboard_could_not_be_loaded_at_first()
    {
        Begin(hour: 12);
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.FinishRankingMatch(Turns, 1300);
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 40, "The points do not arrive");
        // Three weeks later Today is another day, so the id is kept now, also as text to be found
        // in the body of a request.
        long dayId = Today.UniqueId;
        string day = dayId.ToString(CultureInfo.InvariantCulture);
        _time.Ahead += TimeSpan.FromDays(21);
        _game.Reopen();
        int refused = 0;
        bool isAnswered = false;
        _game.Answering = async (request, send) =>
        {
            // Fails the leaderboard request for this one day until isAnswered is set. Requests for
            // other events, such as the week, still get through.
            if (!isAnswered && request.RequestUri!.Query.Contains("RefreshEventLeaderboard", StringComparison.Ordinal)
                && (await request.Content!.ReadAsStringAsync()).Contains(day, StringComparison.Ordinal))
            {
                refused++;
                throw new HttpRequestException("Nobody answers");
            }

            return await send();
        };
        _game.Start();
        _game.WaitUntil(() => refused > 0, 40, "Nobody asks how the day has ended");
        // The refusals go on for another 40 seconds, so the prize has to survive more than a
        // single failed request.
        _game.Run(40);
        isAnswered = true;

        // The prize of the week may be shown first.
        Assert.Equal(FirstOfDay, _game.MeetPrize(prize => prize.EventId == dayId).Grants.Single().GrantAmount);
    }

    [Fact]
    public void Tapping_the_video_and_pay_buttons_together_triggers_only_one_of_them()
    {
        Begin(hour: 12);
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.FinishRankingMatch(Turns, 300);
        _game.WaitUntil(() => Challenge.Entry.State == "Video", 20, "There is no video");
        // Both values are read before the tap, since paying changes the gems and may change the
        // cost.
        int gems = Gems;
        int cost = RankingChallengeManager.Cost;
        _game.TapTogether("VideoButton", "PayButton");
        _game.WaitUntil(() => _game.Top is VideoAdvertDialog || _game.Screen is not null, 20, "Both do nothing");
        _game.Run(3);
        // Either button may win. The video leaves the gems alone and has started no match yet,
        // while paying takes the cost once and starts one.
        Assert.Equal(_game.Top is VideoAdvertDialog ? (gems, false) : (gems - cost, true), (Gems, RankingChallengeManager.HasMatch));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Gives 0 also for a day that the player has no record of.
    /// </summary>
    private static int Plays(long day) => RankingDay.Find(GameState.Player, day)?.Daily!.PlayCount ?? 0;

    /// <summary>Opens the challenge on a Tuesday at this hour.</summary>
    private void Begin(double hour)
    {
        // The calendar is set before the game starts, so the game never sees another day first.
        _time.GoTo(DayOfWeek.Tuesday, hour);
        _game.StartAtHome(matches: 42);
        Open();
    }

    private void Open()
    {
        _game.WaitUntil(() => RankingChallengeManager.IsActive, 20, "There is no challenge");
        _game.OpenEvent<RankingChallengeView>(RankingChallengeFeature.Card, () => _game.FindAll<RankingChallengeCarouselView>()[0].SceneObject);
    }
}
