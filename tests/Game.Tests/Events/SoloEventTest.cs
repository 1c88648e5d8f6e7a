/*
 * Runs a weekly solo event through the real game against locally authored services, from joining
 * and scoring to claiming prizes. The constructor moves the clock first, then starts the services
 * on it, then the game on their address. Each test logs actions with Log, waits until no points
 * are due, and only then collects prizes, because a claim depends on points the services have
 * received. One test claims during the event and the other after it has ended.
 */
namespace Studio.Game.Tests;

/// <summary>A solo event with several prizes along the way, in the whole game with its services.</summary>
public sealed class SoloEventTest : IDisposable
{
    /// <summary>
    /// Rounds last as long as their interval of 604800 seconds, so one follows the other without a
    /// gap. A score of 250 reaches the thresholds 100 and 200 but not 300, which makes 1 + 10 = 11
    /// gems. CompleteLevel can only register the player, while DailyWins also scores, provided its
    /// length is at least 3.
    /// </summary>
    private const string Solo = """
        [{
          "series": 7, "templateName": "solo", "firstOn": 1704088800, "everySeconds": 604800, "lastsSeconds": 604800, "maxScore": 1000,
          "prizes": [{ "last": 100, "chest": "wood", "gems": 1 }, { "last": 200, "chest": "wood", "gems": 10 }, { "last": 300, "chest": "wood", "gems": 100 }],
          "configuration": {
            "Scope": { "Solo": {} },
            "Registration": { "Ruleset": "{\"Actions\":[\"CompleteLevel\",\"DailyWins\"]}" },
            "Scoring": { "Ruleset": "{\"EventActions\":[{\"ActionType\":\"DailyWins\",\"Requirements\":[{\"requirementType\":\"DictionaryCheckRequirement\",\"checkType\":\"GreaterThanOrEqualTo\",\"checkSubject\":\"length\",\"checkAmount\":3}]}]}", "PrimaryScoreName": "Wins" },
            "Presentation": { "HudIconPrefab": "crown" }
          }
        }]
        """;

    /// <summary>
    /// These values lie on either side of the required length of 3: 5 scores and 2 does not.
    /// </summary>
    private static readonly Dictionary<string, int> _long = new() { ["length"] = 5 };
    private static readonly Dictionary<string, int> _short = new() { ["length"] = 2 };

    private readonly Calendar _time = new();
    private readonly AuthoredServices _services;
    private readonly StartedGame _game;

    public SoloEventTest()
    {
        // In the middle of an event.
        _time.GoToRound(days: 7, daysIn: 3.5);
        // Only the event list is replaced; other authored files keep their text.
        _services = new(_time, (name, text) => name == "events.json" ? Solo : text);
        _game = new StartedGame(time: _time, address: _services.Address);
    }

    private static GameEventManager Events => ServiceLocator.Events;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose()
    {
        _game.Dispose();
        _services.Dispose();
    }

    [Fact]
    public void Each_score_threshold_is_rewarded_once()
    {
        _game.StartFirstMatch();
        Log(EventActionType.DailyWins, 250, _long);
        Assert.Empty(GameState.Player.EventPointsDue);
        // The action above left no points due. The number of games played is raised before the
        // steps that are expected to join and score.
        _game.Game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 12);

        // The first action only joins the event, and the next one is too short to score.
        Assert.True(Log(EventActionType.CompleteLevel, 0, _long));
        _game.WaitUntil(() => Events.GetActiveEvents().Single().IsRegistered, 20, "The player does not get in");
        Assert.False(Log(EventActionType.DailyWins, 40, _short));
        Assert.True(Log(EventActionType.DailyWins, 250, _long));
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 20, "The points do not arrive");

        int gems = Gems;
        // The tuple is evaluated from left to right, so Gems is read after the claim has paid.
        // Each claim yields one threshold, the lowest unpaid one first.
        Assert.Equal((1, gems + 1), (Claim(), Gems));

        // The service records the second prize as claimed, but the game is killed before it is saved.
        _game.Game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        Assert.Equal((1, gems + 11), (Claim(), Gems));
        _game.Reopen();
        _game.Start();
        // The 10 gems of the second prize were only in memory, so the restart falls back to the
        // saved state. The next claim must pay them again, and the one after it finds nothing, as
        // 250 is below 300.
        Assert.Equal(gems + 1, Gems);
        Assert.Equal((1, gems + 11), (Claim(), Gems));
        Assert.Equal((0, gems + 11), (Claim(), Gems));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void All_reached_thresholds_are_rewarded_when_the_event_ends()
    {
        _game.StartAtHome(matches: 12);
        Log(EventActionType.CompleteLevel, 0, _long);
        _game.WaitUntil(() => Events.GetActiveEvents().Single().IsRegistered, 20, "The player does not get in");
        Log(EventActionType.DailyWins, 250, _long);
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 20, "The points do not arrive");
        // The id is read before the clock moves, because a week later another round is the active
        // one.
        long id = Events.GetActiveEvents().Single().UniqueId;
        _time.Ahead += TimeSpan.FromDays(7);
        _game.Reopen();
        _game.Start();
        List<object?> told = [];
        ServiceLocator.Analytics.Counted += (action, properties) =>
        {
            if (action == StatsAction.event_reward_claimed)
            {
                told.AddRange(properties[StatsProp.id], properties[StatsProp.event_type], properties[StatsProp.points]);
            }
        };
        // Both reached prizes arrive as a single grant of 1 + 10 gems, and are reported to
        // analytics just once.
        Assert.Equal(11, _game.MeetPrize(prize => prize.EventId == id).Grants.Single().GrantAmount);
        Assert.Equal([id, "Wins", 250], told);
    }

    /// <summary>
    /// Waits for the result inside the game, but registration and delivery of points may still be
    /// under way afterwards, so callers wait for those separately.
    /// </summary>
    private bool Log(EventActionType action, int points, Dictionary<string, int> values) => _game.Game.Do(() => Events.LogAction(action, points, values).Result);

    /// <summary>
    /// Keeps the game running until the services have answered, then returns how many rewards this
    /// claim brought.
    /// </summary>
    private int Claim()
    {
        var claim = _game.Game.Do(Events.CheckForClaimableThresholdRewards);
        _game.WaitUntil(() => claim.IsCompleted, 20, "Nobody answers");
        return claim.Result.Count;
    }
}
