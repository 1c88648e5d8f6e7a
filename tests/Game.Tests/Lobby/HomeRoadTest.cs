namespace Studio.Game.Tests;

/// <summary>The way of a new player from the home screen to a match and back.</summary>
public class HomeRoadTest
{
    [Fact]
    public void A_new_player_taps_new_game_leaves_the_match_and_finds_it_at_home()
    {
        using var game = new StartedGame();
        game.Start();
        game.Tap("GuestButton");
        game.Tap("SubmitButton");
        game.WaitUntil(() => Screen() is GameScreenView { State: ScreenState.Shown });
        game.Game.Do(() => Screen()!.Back());
        game.WaitUntil(() => Screen() is LobbyScreenView { State: ScreenState.Shown });
        Assert.True(ServiceLocator.UXScripts.IsScriptActive);

        game.Tap("NewGameButton");
        game.WaitUntil(() => Screen() is GameScreenView { State: ScreenState.Shown });

        Assert.False(ServiceLocator.UXScripts.IsScriptActive);
        Assert.True(GameState.Player.IsUXScriptComplete(KnownETs.FtueLobbyNewGame));
        Assert.Single(GameState.Player.LocalMatches.Values, match => match.LocalMatchType == LocalMatchType.Bot);
        game.Game.Do(() => Screen()!.Back());
        game.WaitUntil(() => Screen() is LobbyScreenView { State: ScreenState.Shown });
        Assert.Single(Screen()!.SceneObject.GetComponentsInChildren<LobbyMatchCellView>());

        game.Tap("PlayButton");
        game.WaitUntil(() => Screen() is GameScreenView { State: ScreenState.Shown });

        Assert.Equal(2, GameState.Player.LocalMatches.Count);
        game.Game.Do(() => Screen()!.Back());
        game.WaitUntil(() => Screen() is LobbyScreenView { State: ScreenState.Shown });

        // What has only just begun can be called off, and leaves no trace.
        game.Tap("ConcedeButton");
        game.Tap("RedButton");
        game.WaitUntil(() => !Screen()!.SceneObject.GetComponentsInChildren<LobbyMatchCellView>().Any());
        Assert.DoesNotContain(GameState.Player.LocalMatches.Values, match => match.LocalMatchType == LocalMatchType.Bot);

        game.Tap("ProfileButton");
        game.WaitUntil(() => Screen() is PlayerStatsScreenView { State: ScreenState.Shown });
        game.Tap("BackButton");
        game.WaitUntil(() => Screen() is LobbyScreenView { State: ScreenState.Shown });

        // Without a mail program support's address is told.
        game.Host.OpensUrls = false;
        game.Tap("SettingsButton");
        game.Tap("SupportButton");
        game.Tap("OkButton");
        Assert.Empty(game.Errors);
    }

    private static ScreenView? Screen() => ServiceLocator.UI.ActiveScene?.GetActiveScreenView();
}
