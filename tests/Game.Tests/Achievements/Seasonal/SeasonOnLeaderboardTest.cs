/*
 * Plays an achievement season that scores through a timed event, from joining the leaderboard to
 * collecting the final prize. The constructor starts local services whose event list gets one more
 * entry, then a game that uses their address; both share one clock, which the test moves forward.
 * The test switches the winter season to leaderboard scoring, finishes a match, skips past the end
 * of season and event, restarts, and checks the gems.
 */
using System.Text.Json.Nodes;

namespace Studio.Game.Tests;

/// <summary>An achievement season with a leaderboard, in the whole game with its services. The shipped content doesn't have one yet.</summary>
public sealed class SeasonOnLeaderboardTest : IDisposable
{
    private const string EventName = "winter_points";
    private const int Day = 86_400;

    /// <summary>The winter season starts on this day and lasts two weeks.</summary>
    private static readonly DateTimeOffset _start = new(2027, 12, 20, 16, 0, 0, TimeSpan.Zero);

    private readonly Calendar _time = new(_start.AddDays(2));
    private readonly AuthoredServices _services;
    private readonly StartedGame _game;

    public SeasonOnLeaderboardTest()
    {
        _services = new(_time, (name, text) => name == "events.json" ? AddEvent(text) : text);
        _game = new StartedGame(time: _time, address: _services.Address);
    }

    private static EntityTemplate Template => GameState.Player.GetEntityTemplateByNameThisIsExpensive("e_season_winter")!;

    /// <summary>
    /// Null until the player has joined, because the entry for the winter season is missing before
    /// then.
    /// </summary>
    private static SeasonalLeaderboardState? Place => GameState.Player.SeasonalAchievementState?.Leaderboards.GetValueOrDefault(Template.EntityTemplateId);

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    /// <summary>
    /// The game goes first because it uses the address of the services.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        _services.Dispose();
    }

    [Fact]
    public void A_player_joins_a_season_leaderboard_by_playing_and_is_paid_once_for_the_final_rank()
    {
        _game.StartFirstMatch();
        PlayOnLeaderboard();
        _game.HavePlayed(matches: 50);
        _game.WaitUntil(() => Place is not null, 20, "The season does not begin");
        var timed = _game.Do(() => ServiceLocator.Events.GetEvent(Place!.EventInstanceId))!;
        Assert.Equal((EventName, false), (timed.TemplateName, timed.IsRegistered));
        _game.FinishMatch(14_900, 4000);
        _game.WaitUntil(() => timed.State?.Scores.Values.Single() == 14_900, 40, "The match does not count");

        // The clock goes from 22 December to 16 January. The event ran until 4 January and repeats
        // only on 28 January, so none is running now.
        _time.Ahead += TimeSpan.FromDays(25);
        _game.Reopen();
        _game.Start();
        // The restart comes between the two calls, so the template is switched again before the
        // home screen looks for prizes.
        PlayOnLeaderboard();
        int gems = Gems;
        _game.GoHome();
        // The prize may be waiting in the queue or already be paid, so either ends the wait.
        _game.WaitUntil(() => ServiceLocator.SeasonalAchievements.Prizes.Count > 0 || Place!.IsRewarded, 40, "There is no prize");
        _game.Do(() => ServiceLocator.SeasonalAchievements.Prizes.HandOut(() => true).WrapErrors());
        _game.GoHome();
        Assert.True(Place!.IsRewarded);

        // The match has also led to a new level, whose reward is granted on the home screen.
        Assert.Equal(gems + 7 + 5, Gems);
        Assert.Empty(_game.Errors);
    }

    private void PlayOnLeaderboard() => _game.Do(() =>
    {
        var season = Template.Components.SeasonalAchievement;
        season.EventType = SeasonalAchievementEventType.Leaderboard;
        season.ValidEventTemplateNames.Add(EventName);
    });

    /// <summary>Adds an event like the one at weekends. It runs during the season, and pays the same for every place.</summary>
    private static string AddEvent(string text)
    {
        var events = JsonNode.Parse(text)!.AsArray();
        // A JSON node can have only one parent, so the copy is needed before it can be added to
        // the same array.
        var season = events.First(series => (string?)series!["templateName"] == "weekend_points")!.DeepClone();
        season["series"] = 99;
        season["templateName"] = EventName;
        // Starts a day before the season and lasts 16 days, so it covers the two weeks with a day
        // to spare on both sides.
        season["firstOn"] = _start.ToUnixTimeSeconds() - Day;
        season["everySeconds"] = 40 * Day;
        season["lastsSeconds"] = 16 * Day;
        season["prizes"] = new JsonArray(new JsonObject { ["first"] = 0, ["last"] = 49, ["chest"] = "gold", ["gems"] = 7 });
        season["configuration"]!["Scope"] = new JsonObject { ["Global"] = new JsonObject { ["Type"] = "Seasonal" } };
        events.Add(season);
        return events.ToJsonString();
    }
}
