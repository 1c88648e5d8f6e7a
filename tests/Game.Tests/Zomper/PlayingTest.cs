namespace Studio.Game.Tests;

/// <summary>The ways into a match, without the loading screen before them.</summary>
public sealed class PlayingTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public PlayingTest() => ServiceLocator.Matches = new GameMatchManager();

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Without_the_match_service_a_new_match_is_played_against_a_bot_here()
    {
        Assert.True(await ServiceLocator.Zomper.PlayNewMatch("home"));
        var match = Assert.Single(_game.Player.LocalMatches.Values);
        Assert.Equal((LocalMatchType.Bot, "classic"), (match.LocalMatchType, match.GameState.Mode));

        // Opening it again is not another start.
        Assert.True(await ServiceLocator.Zomper.PlayMatch(match.UniqueId, "home", simulateLookingForOpponent: false));
        Assert.Equal((1, 1), (_game.Player.PlayerStats.GamesStarted, _game.Player.GetCounterValue("matches_started")));
        Assert.Null(await ServiceLocator.Zomper.CreateMatch(forceBotMatch: false));
        Assert.False(await ServiceLocator.Zomper.PlayNextMatch("home"));
    }

    [Fact]
    public async Task A_rematch_has_the_same_opponent_and_a_cancelled_match_leaves_no_trace()
    {
        await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, "first", 0, 77, "", "", 0, "classic");
        Assert.True(await ServiceLocator.Zomper.PlayRematch(ServiceLocator.Zomper.GetMatch("first")!, "end"));
        Assert.Equal([77, 77], _game.Player.LocalMatches.Values.Select(m => m.OpponentId));

        Assert.Null(await ServiceLocator.Zomper.ConcedeMatch(ServiceLocator.Zomper.GetMatch("first")!, isEarlyConcede: true, cancelled: true, timedout: false));
        Assert.DoesNotContain("first", _game.Player.LocalMatches.Keys);
    }
}
