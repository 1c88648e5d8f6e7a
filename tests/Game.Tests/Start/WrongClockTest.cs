using Microsoft.Data.Sqlite;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A device that is started with a wrong clock, and runs its own services.</summary>
public sealed class WrongClockTest
{
    [Fact]
    public void A_temporarily_wrong_clock_does_not_end_streaks_matches_or_seasons()
    {
        var time = new Calendar();
        using var game = new StartedGame(time: time);
        game.StartAtHome(matches: 42);
        game.WaitUntil(() => ServiceLocator.Leagues.IsRegistered, what: "The leagues do not open");
        string id = "";
        game.Do(async () =>
        {
            GameState.Player.PlayerStats.CurrentWinStreak = 7;
            id = await SampleGame.BeginBotMatch();
            await SampleGame.PlayTurns(id, 300, 200);
        }).WrapErrors();
        int season = ServiceLocator.Leagues.Service.CurrentSeason;
        StartAgain(0);

        // Two visits of a minute each.
        StartAgain(30);
        StartAgain(0.01);
        StartAgain(-30.01);
        AssertKept();
        StartAgain(6);
        StartAgain(-6);
        AssertKept();

        // The battery was empty, and the clock was reset.
        StartAgain(-400);
        StartAgain(400);
        AssertKept();

        // Players who were really away that long see the consequences at their next visit, not while they are playing. The visits don't have to be on
        // consecutive days.
        StartAgain(30);
        Assert.Equal(Match.MatchStatus_InProgress, GameState.Player.LocalMatches[id].Status);
        game.Run(300);
        Assert.Equal((7, Match.MatchStatus_InProgress), (GameState.Player.PlayerStats.CurrentWinStreak, GameState.Player.LocalMatches[id].Status));
        StartAgain(5);
        Assert.Equal(0, GameState.Player.PlayerStats.CurrentWinStreak);

        // The services trust the date after a total of three minutes.
        StartAgain(0);
        game.WaitUntil(() => ServiceLocator.Leagues.Service.PlayerSeason == ServiceLocator.Leagues.Service.CurrentSeason, what: "The season never ends");

        void AssertKept()
        {
            Assert.Equal((7, season, season), (GameState.Player.PlayerStats.CurrentWinStreak, ServiceLocator.Leagues.Service.PlayerSeason, ServiceLocator.Leagues.Service.CurrentSeason));
            Assert.Equal(Match.MatchStatus_InProgress, GameState.Player.LocalMatches[id].Status);
        }

        void StartAgain(double daysLater)
        {
            game.Run(1);
            game.RestartServices(() => time.Ahead += TimeSpan.FromDays(daysLater));
            game.Reopen();
            game.Game.HasOwnServices = true;
            game.Start();
            game.GoHome();
            game.Run(60);

            // Advance the services' clock, too. They check the time every second, or less often on a busy machine.
            long then = time.GetUtcNow().AddSeconds(60).ToUnixTimeSeconds();
            time.Ahead += TimeSpan.FromSeconds(60);
            Assert.True(SpinWait.SpinUntil(() => FindLastBeat(game) >= then, TimeSpan.FromSeconds(60)), "The services don't look at the time");
        }
    }

    /// <summary>Returns the time that the services have recorded last, in Unix seconds.</summary>
    private static long FindLastBeat(StartedGame game)
    {
        using var connection = new SqliteConnection($"Data Source={Path.Combine(game.ServicesFolder, "services.db")};Mode=ReadOnly;Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT last_beat_on FROM match_clock WHERE id = 1";
        return (long)command.ExecuteScalar()!;
    }
}
