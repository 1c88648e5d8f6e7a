/*
 * Runs the game against its own services, whose event files pass through Shorten, so that a day of
 * the challenge lasts an hour and a week seven. The calendar is placed within such a week before
 * the services and the game start, and both share it. The test then moves it by one hour and
 * compares the row of days.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Studio.Game.Tests;

/// <summary>A week of the ranking challenge, shortened to seven hours for trying it out.</summary>
public sealed class RankingChallengeTrialTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly AuthoredServices _services;
    private readonly StartedGame _game;

    public RankingChallengeTrialTest()
    {
        // Half an hour into the third day.
        _time.GoToRound(days: 7 / 24.0, daysIn: 2.5 / 24);
        _services = new(_time, Shorten);
        _game = new StartedGame(time: _time, address: _services.Address);
    }

    public void Dispose()
    {
        // The game goes first, because it is connected to the address of the services.
        _game.Dispose();
        _services.Dispose();
    }

    [Fact]
    public void A_challenge_week_shortened_to_seven_hours_starts_a_new_day_every_hour()
    {
        _game.StartFirstMatch();
        _game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 42);
        Open();
        // Two and a half hours in, two days are over and the third is running. Four more days and
        // the week complete the eight entries.
        Assert.Equal(["missed", "missed", "today", "next", "next", "next", "next", "week"], Days());
        Assert.Equal(RankingChallengeManager.Today!.StartsOn.ToString("HH:mm", CultureInfo.CurrentCulture), _game.Find<RankingChallengeView>().Days[2].DayLabel.Text);
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.FinishRankingMatch(10, 500);

        _game.Reopen();
        _time.Ahead += TimeSpan.FromHours(1);
        _game.Start();
        Open();
        Assert.Equal(["missed", "missed", "played", "today", "next", "next", "next", "week"], Days());
        Assert.Empty(_game.Errors);
    }

    private static string Shorten(string name, string text)
    {
        if (name == "remote-config.json")
        {
            return text.Replace("\"feature_ranking_challenge\": 0", "\"feature_ranking_challenge\": 999", StringComparison.Ordinal);
        }

        if (name != "events.json")
        {
            return text;
        }

        var events = JsonNode.Parse(text)!.AsArray();
        foreach (var series in events.Where(series => ((string)series!["templateName"]!).StartsWith("ranking_challenge", StringComparison.Ordinal)))
        {
            // A day of 86,400 seconds becomes 3,600, and a week of 604,800 becomes 25,200. Period
            // and duration get the same value, so a new round starts just when the last one ends.
            int length = (int)series!["lastsSeconds"]! / 24;
            (series["everySeconds"], series["lastsSeconds"]) = (length, length);
        }

        return events.ToJsonString();
    }

    private List<string> Days() => [.. _game.Find<RankingChallengeView>().Days.Select(day => day.State.State!)];

    private void Open()
    {
        _game.GoHome();
        _game.WaitUntil(() => RankingChallengeManager.IsActive, 20, "There is no challenge");
        _game.ShowCard(RankingChallengeFeature.Card);
        _game.OpenEvent<RankingChallengeView>(() => _game.FindAll<RankingChallengeCarouselView>()[0].SceneObject);
    }
}
