/*
 * Plays eight visits over 28 days and checks that the gems paid for events equal the gems the
 * reward tables promise. Each visit plays matches in Play, closes the game and moves the clock in
 * Return, then claims what has ended in Collect. Two tallies grow independently: _paid from
 * analytics events, and _authored from leaderboards and reward tables. The test compares them at
 * the end, so a missing, doubled or wrong payment shows up as a difference.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Four weeks of a player who plays on Tuesdays and Saturdays, and takes part in every event.</summary>
public sealed class FourWeeksTest : IDisposable
{
    private const int Turns = 10;

    /// <summary>
    /// The names of these values double as the source texts in analytics, which is how payments are
    /// matched to a kind. The last assertion also demands a win of each kind, so a kind added here
    /// must be winnable in Play.
    /// </summary>
    private static readonly GrantContextType[] _prizes =
    [
        GrantContextType.DailyLeaderboard, GrantContextType.WeeklyLeaderboard, GrantContextType.HighScoreEventReward,
        GrantContextType.TotalScoreEventReward, GrantContextType.RankingChallenge, GrantContextType.Event,
    ];

    private readonly Calendar _time = new();
    private readonly StartedGame _game;
    private readonly List<string> _errors = [];
    /// <summary>
    /// Gems received, summed by the name of the prize kind. The tally outlives restarts of the
    /// game.
    /// </summary>
    private readonly Dictionary<string, int> _paid = [];
    /// <summary>
    /// Gems expected, under the same keys as _paid so that the two can be compared directly.
    /// </summary>
    private readonly Dictionary<string, int> _authored = [];
    /// <summary>
    /// Prizes already counted in _authored. An event can still be open at a later visit, and this
    /// keeps it from being counted twice.
    /// </summary>
    private readonly HashSet<(GrantContextType, long)> _won = [];

    public FourWeeksTest()
    {
        // Visits alternate between 1.25 and 5.25 days into the weekly round, because the waits of
        // 4 and 3 days add up to 7.
        _time.GoToRound(days: 7, daysIn: 1.25);
        _game = new StartedGame(time: _time);
    }

    private static Player Player => GameState.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_event_pays_the_prize_for_the_place_the_player_reached()
    {
        _game.StartFirstMatch();
        NotePrizes();
        _game.Do(() => (Player.PlayerStats ??= new()).GamesPlayed = 42);
        _game.GoHome();
        for (int visit = 0; visit < 8; visit++)
        {
            Play(visit);
            Return(visit % 2 == 0 ? 4 : 3);
            Collect();
        }

        // One more restart without any time passing. Prizes paid again at this start would raise
        // _paid above _authored.
        Return(0);
        _game.GoHome();
        _game.Run(2);
        Assert.Equal([], _errors.Concat(_game.Errors));
        Assert.Equal(_authored.OrderBy(kind => kind.Key), _paid.OrderBy(kind => kind.Key));

        // This player must win at least one prize of each kind.
        Assert.Equal(_prizes.Order().Select(kind => kind.ToString()), _won.Select(prize => prize.Item1).Distinct().Order().Select(kind => kind.ToString()));
    }

    private static ScoreEventKind? FindWaiting() => ScoreEventManager.All.FirstOrDefault(events => events.Prizes.Count > 0)?.Kind;

    private SceneObject FindCard(ScoreEventKind kind) => _game.FindAll<ScoreEventCarouselItem>().First(card => card.Kind.State == kind.Name).SceneObject;

    /// <summary>Plays a match for the leaderboards and the weekly event, one in the running score event, and one in the ranking challenge.</summary>
    private void Play(int visit)
    {
        // Scores rise with each visit, here from 9000 at visit 0 to 13900 at visit 7.
        _game.FinishMatch(9000 + (visit * 700), 4000);
        GoHome();
        if (WeekEventManager.Current is { HasStarted: true, Configuration.Scope.Type: EventType.Solo } solo)
        {
            // Adds more wins: fourteen to reach the weekly goal, and enough on the weekly leaderboard for one of the first places.
            long board = DailyLeaderboardManager.GetActive(isWeekly: true)!.Event.UniqueId;
            // Points are kept one at a time: the first 14 rounds add to both the solo event and
            // the weekly board, the other 44 to the board alone.
            for (int i = 0; i < 58; i++)
            {
                if (i < 14)
                {
                    _game.Do(() => GameEventManager.KeepPoints(solo.UniqueId, 1).WrapErrors());
                }

                _game.Do(() => GameEventManager.KeepPoints(board, 1).WrapErrors());
            }
        }

        _game.WaitUntil(() => ScoreEventManager.All.Any(events => events.Active is not null), 20, "There is no score event");
        var kind = ScoreEventManager.All.First(events => events.Active is not null).Kind;
        _game.OpenEvent<ScoreEventScreenView>(kind.Card, () => FindCard(kind));
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.FinishScoreMatch(kind.MatchId, 9000 + (visit * 500));
        _game.PressBack();
        GoHome();

        OpenChallenge();
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.FinishRankingMatch(Turns, 700 + (visit * 80));
        _game.PressBack();
        GoHome();
        // The game is closed right after this, so the points have to reach the services first for
        // the leaderboards to include them.
        _game.WaitUntil(() => Player.EventPointsDue.Count == 0, 40, "The points do not arrive");
    }

    /// <summary>If a goal was reached, its celebration opens once the services have responded.</summary>
    private void GoHome()
    {
        _game.GoHome();
        _game.Run(3.5);
        _game.GoHome();
    }

    private void OpenChallenge() => _game.OpenEvent<RankingChallengeView>(
        RankingChallengeFeature.Card, () => _game.FindAll<RankingChallengeCarouselView>()[0].SceneObject);

    /// <summary>Closes the game, and starts it that many days later.</summary>
    private void Return(int days)
    {
        // Errors are collected before the game reopens, so the final check covers the earlier
        // sessions as well as the last one.
        _errors.AddRange(_game.Errors);
        _game.Reopen();
        // The clock moves while the game is closed, so the next start already sees the later time.
        _time.Ahead += TimeSpan.FromDays(days);
        _game.Start();
        NotePrizes();
    }

    /// <summary>
    /// Has to run again after each start, as Return does, to listen to the analytics of the new
    /// session. Only gems with one of the listed kinds as their source count; gems from elsewhere
    /// are ignored.
    /// </summary>
    private void NotePrizes() =>
        _game.Do(() => ServiceLocator.Analytics.Counted += (action, values) =>
        {
            if (action == StatsAction.econ_resource_earned && values[StatsProp.entity_template_name] is "e_resource_gems" && values[StatsProp.source] is string source
                && _prizes.Any(kind => kind.ToString() == source))
            {
                _paid[source] = _paid.GetValueOrDefault(source) + (int)values[StatsProp.quantity]!;
            }
        });

    /// <summary>Claims all prizes, and records the amounts that follow from the services' leaderboards and the authored prizes.</summary>
    private void Collect()
    {
        // An open dialog keeps the home screen from showing prizes before the leaderboards are loaded.
        _game.Do(() => AlertDialog.Display("Welcome", "back").WrapErrors());
        foreach (var (kind, timed) in FindOpen())
        {
            // FindPrize reads the player's rank from the event's leaderboard, so the table must be
            // loaded before the expected prize is worked out.
            var table = _game.Do(() => ServiceLocator.Events.Service!.RefreshLeaderboards(timed.UniqueId));
            _game.WaitUntil(() => table.IsCompleted, 20, "There is no table");
            // Without a matching reward this is 0, and the event is then neither counted nor
            // marked as won.
            int gems = _game.Do(() => FindPrize(kind, timed))?.Sum(grant => grant.GrantAmount) ?? 0;
            if (gems > 0 && _won.Add((kind, timed.UniqueId)))
            {
                _authored[kind.ToString()] = _authored.GetValueOrDefault(kind.ToString()) + gems;
            }
        }

        _game.GoHome();
        // When nothing but ranking challenges is left, Find returns a default tuple whose Event is
        // null, which ends the loop. The list is built anew each round because going home or
        // tapping a card may settle several prizes at once.
        for (int visits = 0; FindOpen().Find(open => open.Kind != GrantContextType.RankingChallenge) is { Event: not null } open; visits++)
        {
            Assert.True(visits < 20, $"The prize of {open.Kind} does not come");
            if (FindWaiting() is { } kind)
            {
                // Prizes that arrived too late for the dialog at the start are claimed with the event's card or button.
                _game.ShowCard(kind.Card);
                _game.Tap(FindCard(kind), fingers: 2);
                _game.WaitUntil(() => _game.Top is EventChestOverlayDialog or EventsOverDialog, 20, "There is no prize");
            }
            else if (ServiceLocator.WeekEvents.Count > 0)
            {
                // Reached when no score event has a prize waiting, so the prize of a week event is
                // claimed with its button on the home tab.
                _game.Tap("HomeTabButton");
                _game.Tap("EventButton");
                _game.WaitUntil(() => _game.Top is EventChestOverlayDialog or EventsOverDialog, 20, "There is no prize");
            }
            else
            {
                // Something else was shown instead, such as a new album.
                _game.ComeAgain();
            }

            _game.GoHome();
        }

        // The loop above leaves ranking challenges out because they are settled by opening the
        // challenge itself, which then shows a dialog with the result.
        if (FindOpen().Count > 0)
        {
            OpenChallenge();
            _game.WaitUntil(() => _game.Top is not null, 20, "Nobody tells how the challenge has ended");
            _game.GoHome();
            Assert.Empty(FindOpen());
        }
    }

    /// <summary>Returns the events that have ended and whose prizes haven't been settled.</summary>
    private static List<(GrantContextType Kind, EventInstance Event)> FindOpen()
    {
        var boards = Player.DailyLeaderboardState;
        return
        [
            .. Find(GrantContextType.DailyLeaderboard, boards.GetBoards(isWeekly: false).Keys),
            .. Find(GrantContextType.WeeklyLeaderboard, boards.GetBoards(isWeekly: true).Keys),
            .. Find(GrantContextType.HighScoreEventReward, Player.EventHighScoreStates.Keys),
            .. Find(GrantContextType.TotalScoreEventReward, Player.EventTotalScoreStates.Keys),
            .. Find(GrantContextType.RankingChallenge, RankingDay.All(Player).Where(day => day.IsOpen).Select(day => day.EventId)),
            .. Find(GrantContextType.Event, ServiceLocator.Events.CheckForClaimableEvents(checkTeamEvents: false)
                .Where(timed => timed.Configuration.Scope.Type is EventType.Solo or EventType.Global).Select(timed => timed.UniqueId)),
        ];

        // Ids for which no event is found are dropped by OfType, and events that can't be claimed
        // yet are left out.
        static IEnumerable<(GrantContextType, EventInstance)> Find(GrantContextType kind, IEnumerable<long> ids) =>
            ids.Select(ServiceLocator.Events.GetEvent).OfType<EventInstance>().Where(timed => timed.IsClaimable).Select(timed => (kind, timed));
    }

    private static IEnumerable<Grant>? FindPrize(GrantContextType kind, EventInstance timed)
    {
        // Rank counts from 0 and place from 1, so rank 0 becomes place 1. Without a leaderboard
        // entry the place is int.MinValue + 1, far below any real place, and the "place - 1"
        // further down still doesn't overflow.
        int place = (timed.Leaderboard?.Me?.Rank ?? int.MinValue) + 1;
        // The ranking challenge ignores this place and searches its own standings, where an absent
        // player gets -1 + 1 = 0. A solo event goes by score instead: the first tier in list order
        // whose EndThreshold is reached wins, so the order of the tiers matters.
        return kind switch
        {
            GrantContextType.DailyLeaderboard => DailyLeaderboardManager.Tuning.FindReward(isWeekly: false, place)?.Grants,
            GrantContextType.WeeklyLeaderboard => DailyLeaderboardManager.Tuning.FindReward(isWeekly: true, place)?.Grants,
            GrantContextType.HighScoreEventReward => ServiceLocator.HighScoreEventManager.FindReward(place)?.Grants,
            GrantContextType.TotalScoreEventReward => ServiceLocator.TotalScoreEventManager.FindReward(place)?.Grants,
            GrantContextType.RankingChallenge => RankingChallengeManager.GetRewardTier(
                RankingChallengeManager.GetStandings(RankingDay.Find(Player, timed.UniqueId)!, timed).FindIndex(member => member.PlayerId == Player.Id) + 1, timed)?.Rewards,
            _ when timed.Configuration.Scope.Type == EventType.Solo => timed.Configuration.Rewards.PrizeTiers.Find(tier => GameEventManager.GetScore(timed) >= tier.EndThreshold)?.Rewards,
            _ => timed.Configuration.Rewards.GetRewardForPosition(place - 1)?.Rewards,
        };
    }
}
