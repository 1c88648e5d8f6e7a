namespace Studio.Game.Tests;

/// <summary>A new player goes from the home screen to a match and back.</summary>
public class HomeRoadTest
{
    [Fact]
    public void A_new_player_starts_a_match_leaves_it_and_finds_it_on_the_home_screen()
    {
        using var game = new StartedGame();
        game.StartFirstMatch();
        game.Leave();
        Assert.True(ServiceLocator.UXScripts.IsScriptActive);

        game.Tap("NewGameButton");
        game.WaitFor<GameScreenView>();

        Assert.False(ServiceLocator.UXScripts.IsScriptActive);
        Assert.True(GameState.Player.IsUXScriptComplete(KnownETs.FtueLobbyNewGame));
        Assert.Single(GameState.Player.LocalMatches.Values, match => match.LocalMatchType == LocalMatchType.Bot);
        game.Leave();
        Assert.Single(game.View!.SceneObject.GetComponentsInChildren<LobbyMatchCellView>());

        game.Tap("PlayButton");
        game.WaitFor<GameScreenView>();

        Assert.Equal(2, GameState.Player.LocalMatches.Count);
        game.Leave();

        // A match that has only just started can be cancelled, and is then deleted.
        game.Tap("ConcedeButton");
        game.Tap("RedButton");
        game.WaitUntil(() => !game.View!.SceneObject.GetComponentsInChildren<LobbyMatchCellView>().Any());
        Assert.DoesNotContain(GameState.Player.LocalMatches.Values, match => match.LocalMatchType == LocalMatchType.Bot);

        game.Tap("ProfileButton");
        game.WaitFor<PlayerStatsScreenView>();
        game.Tap("BackButton");
        game.WaitFor<LobbyScreenView>();

        // Without a mail program, the support address is shown instead.
        game.Host.OpensUrls = false;
        game.Tap("SettingsButton");
        game.Tap("SupportButton");
        game.Tap("OkButton");
        Assert.Empty(game.Errors);
    }
}
