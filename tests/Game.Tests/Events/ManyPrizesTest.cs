/*
 * Runs the game against services that offer a chosen number of week-long events, and checks that
 * prizes arrive when there are many events or when one has too many points. Both tests earn points
 * in the middle of a week, move the clock by seven days and restart, so that the events have ended
 * and their prizes load at the start.
 */
using System.Globalization;

namespace Studio.Game.Tests;

/// <summary>Measures how long a player waits for prizes if each response of the services takes a while.</summary>
public sealed class ManyPrizesTest
{
    /// <summary>
    /// Not valid JSON until Serve replaces NUMBER, which gives each event its own series. Each
    /// round lasts 604800 seconds, or 7 days, and starts as the last one ends.
    /// </summary>
    private const string Series = """
        {
          "series": NUMBER, "templateName": "weekend_points", "firstOn": 1704088800, "everySeconds": 604800, "lastsSeconds": 604800, "maxScore": 50000,
          "prizes": [{ "first": 0, "last": 9, "chest": "wood", "gems": 1 }],
          "configuration": {
            "Scope": { "Global": {} },
            "Registration": { "Ruleset": "{\"Actions\":[\"DailyTotalScore\"]}" },
            "Scoring": { "Ruleset": "{\"Actions\":[\"DailyTotalScore\"]}", "PrimaryScoreName": "Points" },
            "Presentation": { "HudIconPrefab": "fire" }
          }
        }
        """;

    /// <summary>
    /// Compares two waits instead of setting a limit in seconds. Loading the events one after
    /// another would make the wait grow with their number and exceed the factor of 1.5.
    /// </summary>
    [Fact]
    public void Prizes_of_ten_ended_events_load_about_as_fast_as_the_prize_of_one() => Assert.InRange(WaitForPrizes(10) / WaitForPrizes(1), 0, 1.5);

    /// <summary>The services only accept a limited number of points at once.</summary>
    [Fact]
    public void An_event_that_reached_its_points_limit_does_not_delay_other_events()
    {
        var time = new Calendar();
        using var services = Serve(time, events: 2);
        using var game = new StartedGame(time: time, address: services.Address);
        game.StartAtHome(matches: 12);
        long[] ids = [.. ServiceLocator.Events.GetActiveEvents().Select(timed => timed.UniqueId)];
        game.Do(() =>
        {
            // Queues 7 × 50000 points for the first event and then 50000 for the second. The
            // second can only arrive if the sender gets past the entry that is held up.
            foreach (long id in Enumerable.Repeat(ids[0], 7).Append(ids[1]))
            {
                GameEventManager.KeepPoints(id, 50000).WrapErrors();
            }
        });
        game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 1, 40, "The points do not arrive");
        Assert.Equal(ids[0], GameState.Player.EventPointsDue.Single().EventId);

        time.Ahead += TimeSpan.FromDays(7);
        game.Reopen();
        game.Start();
        game.WaitUntil(() => ServiceLocator.WeekEvents.Prizes.Count == 2 && GameState.Player.EventPointsDue.Count == 0, 40, "Prizes are missing");
    }

    /// <summary>Starts services with this many events, in the middle of their week.</summary>
    private static AuthoredServices Serve(Calendar time, int events)
    {
        // Seven days after day 3.5 is the middle of the next week, well past the end of the round.
        time.GoToRound(days: 7, daysIn: 3.5);
        string all = $"[{string.Join(',', Enumerable.Range(1, events).Select(number => Series.Replace("NUMBER", number.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal)))}]";
        return new(time, (name, text) => name == "events.json" ? all : text);
    }

    private static double WaitForPrizes(int events)
    {
        var time = new Calendar();
        using var services = Serve(time, events);
        using var game = new StartedGame(time: time, address: services.Address);
        game.StartAtHome(matches: 12);
        game.Do(() => ServiceLocator.Events.LogAction(EventActionType.DailyTotalScore, 5000).WrapErrors());
        // The points must have arrived before the clock moves, or the events would end without a
        // score to reward.
        game.WaitUntil(() => ServiceLocator.Events.GetActiveEvents().TrueForAll(timed => timed.State?.Scores.Values.Single() == 5000), 40, "The points do not arrive");
        time.Ahead += TimeSpan.FromDays(7);
        game.Reopen();
        // The delay of 0.2 seconds per response is set just before the measured start, so the
        // preparation above isn't slowed.
        game.Answering = async (_, send) =>
        {
            await GameApp.Current.Waits.Seconds(0.2);
            return await send();
        };
        game.Start();
        double start = game.Engine.Clock.RealTime;
        game.WaitUntil(() => ServiceLocator.WeekEvents.Prizes.Count == events, 40, "Prizes are missing");
        return game.Engine.Clock.RealTime - start;
    }
}
