using Studio.Services.Discovery;

namespace Studio.Game.Tests;

public class GameAppTest
{
    private static readonly Logger _log = Logger.For("Dice");

    [Fact]
    public void Two_games_keep_their_state_and_log_apart()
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
        GameState.SessionId = "other";

        Assert.Equal("one", one.Do(() => GameState.SessionId));
        Assert.Equal("other", GameState.SessionId);
        Assert.Equal(["Info Dice: rolled 6"], oneLines);
        Assert.Empty(otherLines);
    }

    [Fact]
    public async Task A_wait_ends_when_the_games_time_reaches_it()
    {
        using var app = new GameApp();
        var start = app.Clock.UtcNow;
        var wait = app.Waits.Seconds(5);

        app.Advance(4.9);
        Assert.False(wait.IsCompleted);
        app.Advance(0.1);

        await wait;
        Assert.Equal(start.AddSeconds(5), app.Clock.UtcNow, TimeSpan.FromMilliseconds(1));
    }

    [Fact]
    public void A_text_of_a_level_that_is_off_is_never_built()
    {
        using var app = new GameApp();
        var lines = new LogLines();
        app.Log.Level = LogLevel.Warn;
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
    public void Regions_follow_the_country_code(string? code, bool isEUorUK, bool isUSA)
    {
        using var app = new GameApp();
        GameState.GeoIp = code is null ? null : new GeoIpInformation { CountryIso = code };

        Assert.Equal(isEUorUK, GameState.IsEUorUK);
        Assert.Equal(isUSA, GameState.IsUSA);
    }
}
