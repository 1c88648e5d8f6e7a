using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class ClockTest : IAsyncLifetime
{
    private readonly TestBackend _backend = new();

    public Task InitializeAsync() => _backend.InitializeAsync();

    public Task DisposeAsync() => _backend.DisposeAsync();

    [Fact]
    public async Task A_clock_that_is_wrong_for_a_moment_ends_nothing()
    {
        using var ana = await TestPlayer.Enter(_backend.Address);
        using var ben = await TestPlayer.Enter(_backend.Address);
        await ana.Challenge(ben.Id);
        await ana.Ask("League/Register");
        await ana.Ask("League/IncrementScore", ("Amount", 45), ("AdToken", "one"));

        _backend.Time.Wrong = TimeSpan.FromDays(20);
        using (var cleo = await TestPlayer.Enter(_backend.Address))
        {
            await cleo.Ask("League/Register");
            await Task.Delay(1500);
            await AssertPlays();
        }

        _backend.Time.Wrong = default;
        await AssertPlays();

        // Somebody has set it for good. Nobody had more time to move for that.
        _backend.Time.Wrong = TimeSpan.FromDays(20);
        await ana.Refresh();
        _backend.Time.Ahead += TimeSpan.FromMinutes(11);
        for (int i = 0; i < 100 && await FindPoints() > 0; i++)
        {
            await Task.Delay(100);
        }

        Assert.Equal(0, await FindPoints());
        Assert.Equal("InProgress", Assert.Single(await ana.Refresh()).Value["Status"]);

        async Task AssertPlays()
        {
            Assert.Equal("InProgress", Assert.Single(await ana.Refresh()).Value["Status"]);
            Assert.Equal(45, await FindPoints());
        }

        async Task<int> FindPoints() => (await ana.Ask("League/Refresh")).RawResponse.SafeGetDict("Player")!.SafeGetInt("LeaguePoints");
    }
}
