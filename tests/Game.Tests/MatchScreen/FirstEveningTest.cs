namespace Studio.Game.Tests;

/// <summary>A new player's first session, using only taps on what the screen shows.</summary>
public sealed class FirstEveningTest : IDisposable
{
    private readonly StartedGame _game = new();

    private bool IsAtHome => _game.View is LobbyScreenView { State: ScreenState.Shown };

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_player_can_finish_the_tutorial_match_and_play_another_online_or_offline(bool isOnline)
    {
        _game.StartToScreen();
        _game.Game.Random = new Random(7);
        _game.Tap("GuestButton");
        _game.Tap("SubmitButton");
        _game.WaitForTable();
        _game.IsOnline = isOnline;
        string first = PlayMatch();

        _game.WaitUntil(() => !IsAtHome || _game.TapAny("NewGameButton", "CloseButton") && !IsAtHome);
        string second = PlayMatch();

        var player = GameState.Player;
        Assert.NotEqual(first, second);
        Assert.Equal([first, second], player.ResolvedMatches);
        // The tutorial match and a won match grant 30 XP each, a lost match 10.
        bool hasWon = player.LocalMatches[second].ToMatch().WinningPlayers.Contains(player.Id);
        Assert.Equal(hasWon ? 60 : 40, player.GetResourceValue(KnownETs.Xp, GameTime.Now, includeExpiring: true));
        Assert.DoesNotContain(_game.Errors, error => isOnline || !error.StartsWith("Failed to load http", StringComparison.Ordinal));
    }

    /// <summary>Plays the match that is opening, collects the rewards, and returns to the home screen.</summary>
    private string PlayMatch()
    {
        _game.WaitForTable();
        string id = GameState.Player.LocalMatches.Values.Single(match => match.Status != Match.MatchStatus_Complete).UniqueId;
        new TablePlayer(_game).PlayToTheEnd(id);
        _game.WaitUntil(() =>
        {
            _game.TapAny("ClaimButton", "CollectButton", "HomeButton");
            return IsAtHome;
        });
        return id;
    }
}
