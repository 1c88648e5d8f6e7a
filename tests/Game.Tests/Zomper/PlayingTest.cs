/*
 * Starts matches through the Zomper manager and checks what the calls return and what the player
 * record holds afterwards. Most of it runs on a ShippedGame that is created per test and has no
 * screens to wait for; the last test starts a StartedGame of its own, because opening a match
 * there takes game time. Null or false from a call means that there was no match to create, open
 * or concede.
 */
namespace Studio.Game.Tests;

/// <summary>The ways to start a match, without the loading screen.</summary>
public sealed class PlayingTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Without_the_match_service_a_new_match_starts_against_a_local_bot()
    {
        Assert.True(await ServiceLocator.Zomper.PlayNewMatch("home"));
        var match = Assert.Single(_game.Player.LocalMatches.Values);
        Assert.Equal((LocalMatchType.Bot, "classic"), (match.LocalMatchType, match.GameState.Mode));

        // Opening the match again doesn't count as another start.
        Assert.True(await ServiceLocator.Zomper.PlayMatch(match.UniqueId, "home", simulateLookingForOpponent: false));
        Assert.Equal((1, 1), (_game.Player.PlayerStats.GamesStarted, _game.Player.GetCounterValue("matches_started")));
        // CreateMatch gives null here although PlayNewMatch succeeded above, so the fallback to a
        // local bot isn't part of this call. The match already in progress isn't offered as a next
        // match either.
        Assert.Null(await ServiceLocator.Zomper.CreateMatch(forceBotMatch: false));
        Assert.False(await ServiceLocator.Zomper.PlayNextMatch("home"));
    }

    [Fact]
    public async Task A_rematch_keeps_the_opponent_and_a_cancelled_match_is_removed()
    {
        await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, "first", 0, 77, "", "", 0, "classic");
        Assert.True(await ServiceLocator.Zomper.PlayRematch(ServiceLocator.Zomper.GetMatch("first")!, "end"));
        // Two entries for bot 77: the first match stays in the record beside its rematch.
        Assert.Equal([77, 77], _game.Player.LocalMatches.Values.Select(m => m.OpponentId));

        var match = ServiceLocator.Zomper.GetMatch("first")!;
        // The cancelled match leaves the record, but `match` still refers to it. The second call
        // below passes that stale object and must return null instead of throwing.
        Assert.Null(await ServiceLocator.Zomper.ConcedeMatch(match, isEarlyConcede: true, cancelled: true, timedout: false));
        Assert.DoesNotContain("first", _game.Player.LocalMatches.Keys);

        // The match may time out while the player is asked whether to give up.
        Assert.Null(await ServiceLocator.Zomper.ConcedeMatch(match, isEarlyConcede: false, cancelled: false, timedout: false));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_match_opens_against_a_bot_both_online_and_offline(bool isOnline)
    {
        using var started = new StartedGame();
        started.Start();
        // Set after the start, so only the opening of the match is affected.
        started.IsOnline = isOnline;
        // Null means that the call is still running, which lets the wait tell "not finished" from
        // a result of false.
        bool? isOpen = null;
        started.Game.Do(async () => isOpen = await ServiceLocator.Zomper.BeginPlayNewMatch("home"));
        started.WaitUntil(() => isOpen is not null);
        Assert.True(isOpen);
        started.Game.Do(() =>
        {
            var match = Assert.Single(GameState.Player.LocalMatches.Values).ToMatch();
            Assert.Contains(match.OpponentId, ServiceLocator.Social.Bots.BotPlayerIds);
            // Offline, the profile may be missing and this holds regardless; online, it must be
            // there.
            Assert.True(match.OpponentProfile is not null || !isOnline);
            Assert.Null(LoadingScreen.Instance);
        });
    }
}
