using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The way of a new player from the home screen to a match and back.</summary>
public class HomeRoadTest
{
    [Fact]
    public void A_new_player_taps_new_game_leaves_the_match_and_finds_it_at_home()
    {
        using var game = new StartedGame();
        game.Start();
        game.WaitUntil(() => Screen() is LobbyScreenView { State: ScreenState.Shown } && ServiceLocator.UXScripts.IsScriptActive);
        game.Game.Advance(1);

        Tap(game, "NewGameButton");
        game.WaitUntil(() => Screen() is GameScreenView { State: ScreenState.Shown });

        Assert.False(ServiceLocator.UXScripts.IsScriptActive);
        Assert.True(GameState.Player.IsUXScriptComplete(KnownETs.FtueLobbyNewGame));
        var match = Assert.Single(GameState.Player.LocalMatches.Values);
        game.Game.Do(() => Screen()!.Back());
        game.WaitUntil(() => Screen() is LobbyScreenView { State: ScreenState.Shown });
        var row = Assert.Single(Screen()!.SceneObject.GetComponentsInChildren<LobbyMatchCellView>());

        game.Game.Advance(1);
        Tap(game, row.SceneObject);
        game.WaitUntil(() => Screen() is GameScreenView { State: ScreenState.Shown });

        Assert.Equal(match, Assert.Single(GameState.Player.LocalMatches.Values));
        Assert.Empty(game.Errors);
    }

    private static ScreenView? Screen() => ServiceLocator.UI?.ActiveScene?.GetActiveScreenView();

    private static void Tap(StartedGame game, string name) => Tap(game, game.Engine.Scene.FindByName(name)!);

    private static void Tap(StartedGame game, SceneObject target)
    {
        var corners = target.Transform.WorldCorners();
        var middle = (corners[0] + corners[2]) / 2;
        var (scale, origin) = game.Engine.View;
        var pixel = new Vector2(origin.X + middle.X * scale, origin.Y - middle.Y * scale);
        game.Host.Post(new HostEvent(HostEventKind.PointerDown, 1, pixel));
        game.Host.Post(new HostEvent(HostEventKind.PointerUp, 1, pixel));
        game.Game.Advance(0.05);
    }
}
