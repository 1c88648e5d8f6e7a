/*
 * Tests what a GameApp keeps apart from other games in the same process: state, clock, waits and
 * log. Static members such as GameState and the logger work on the current game, which is the one
 * created last unless Do switches to another for the length of a call. Time stands still until a
 * test calls Advance.
 */
using Studio.Services.Discovery;

namespace Studio.Game.Tests;

public class GameAppTest
{
    /// <summary>
    /// One static logger serves both games. A message goes to the log of the game that is current
    /// when it is written.
    /// </summary>
    private static readonly Logger _log = Logger.For("Dice");

    [Fact]
    public void Two_games_in_one_process_have_separate_state_and_logs()
    {
        using var one = new GameApp();
        using var other = new GameApp();
        var oneLines = new LogLines(one);
        var otherLines = new LogLines(other);

        one.Do(() =>
        {
            GameState.SessionId = "one";
            _log.Info($"rolled {6}");
        });
        // Outside of Do the current game is the one created last, so this leaves the session of
        // the first game untouched.
        GameState.SessionId = "other";

        Assert.Equal("one", one.Do(() => GameState.SessionId));
        Assert.Equal("other", GameState.SessionId);
        Assert.Equal(["Info Dice: rolled 6"], oneLines);
        Assert.Empty(otherLines);
    }

    [Fact]
    public async Task A_wait_ends_after_the_given_game_time()
    {
        using var app = new GameApp();
        var start = app.Clock.UtcNow;
        var wait = app.Waits.Seconds(5);

        app.Advance(4.9);
        Assert.False(wait.IsCompleted);
        app.Advance(0.1);

        await wait;
        // The tolerance absorbs rounding, since 4.9 and 0.1 are added as floating-point seconds.
        Assert.Equal(start.AddSeconds(5), app.Clock.UtcNow, TimeSpan.FromMilliseconds(1));
    }

    [Fact]
    public void Log_messages_below_the_log_level_are_not_formatted()
    {
        using var app = new GameApp();
        var lines = new LogLines();
        app.Log.Level = LogLevel.Warn;
        // Counts how often the interpolated text is evaluated. It stays 0 only if Info checks the
        // level before it runs the holes of the string.
        int built = 0;

        _log.Info($"{++built}");
        _log.Warn("kept");

        Assert.Equal(0, built);
        Assert.Equal(["Warn Dice: kept"], lines);
    }

    [Theory]
    [InlineData("UK", true, false)]
    [InlineData("DE", true, false)]
    [InlineData("GB", true, false)]
    [InlineData("de", false, false)]
    [InlineData("us", false, true)]
    [InlineData("", false, false)]
    [InlineData(null, false, false)]
    public void The_country_code_determines_the_region_of_the_player(string? code, bool isEUorUK, bool isUSA)
    {
        using var app = new GameApp();
        // A null code means no GeoIp at all, an empty one a GeoIp without a country. Both must
        // leave both flags false.
        GameState.GeoIp = code is null ? null : new GeoIpInformation { CountryIso = code };

        Assert.Equal(isEUorUK, GameState.IsEUorUK);
        Assert.Equal(isUSA, GameState.IsUSA);
    }
}
