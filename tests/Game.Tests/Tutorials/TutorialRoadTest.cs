using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Tutorials in the running game, as the player meets them and leaves them.</summary>
public sealed class TutorialRoadTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    private static UXScriptManager Scripts => ServiceLocator.UXScripts;

    private SceneObject Cover => SceneBindings.Instance!.UI.FTUE.ClickCatch;

    [Fact]
    public void Whoever_is_led_away_finds_nothing_in_the_way_and_the_tutorial_again_at_home()
    {
        _game.StartFirstMatch();
        LeaveTable();
        Assert.Equal(KnownETs.FtueLobbyNewGame, Scripts.ActiveScript?.EntityTemplateId);

        // A reminder leads to a match.
        _game.OpenMatch(GameState.Player.LocalMatches.Keys.First());
        _game.Run(0.5);
        Assert.False(Scripts.IsScriptActive);
        Assert.False(Cover.ActiveSelf);
        Assert.False(GameState.Player.IsUXScriptComplete(KnownETs.FtueLobbyNewGame));
        _game.PressBack();
        _game.Run(0.5);
        Assert.IsType<ConfirmDialog>(_game.Top);
        _game.PressBack();
        _game.Run(0.5);

        LeaveTable();
        Assert.True(Scripts.IsScriptActive);

        // A dialog that the tutorial hasn't opened takes its place, and closes by the back key.
        _game.Do(() => AlertDialog.Display("News", "Something has happened").WrapErrors());
        _game.Run(1);
        Assert.False(Scripts.IsScriptActive);
        _game.PressBack();
        _game.Run(1);
        Assert.Null(_game.Top);
        _game.Tap("NewGameButton");
        _game.WaitForTable();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_tutorial_gives_everything_back_when_what_it_is_about_has_gone()
    {
        _game.StartAtHome(matches: 14);
        var carousel = LobbyScreenView.Current!.SceneObject.GetComponentInChildren<LobbyCarouselView>()!;
        Begin(new UXScriptAction { LockCarousel = new(), ViewEvent = TutorialGame.On("CarouselLocked") }, PointAt("new_game"));
        _game.Run(1);
        Assert.True(Cover.ActiveSelf);

        // A reminder opens another tab, under the cover.
        _game.Do(() => LobbyScreenView.GoTo("achievements"));
        _game.Run(1);
        Assert.False(Scripts.IsScriptActive);
        Assert.False(Cover.ActiveSelf);

        // Achievements explain themselves.
        _game.PressBack();
        _game.Tap("HomeTabButton");
        int card = carousel.Scroller.MiddleIndex;
        _game.WaitUntil(() => carousel.Scroller.MiddleIndex != card, 20, "The cards have stopped for good");

        // Its feature closes.
        var script = Begin(PointAt("new_game"));
        _game.Run(1);
        Assert.True(Scripts.IsScriptActive);
        _game.Do(() => script.Components.Uxscript.Requirements = new() { Unlock = { PlayerGame.Is(false) } });
        _game.Run(2);
        Assert.False(Scripts.IsScriptActive);

        // What it points at never comes, and then nothing happens where the player taps.
        Begin(PointAt("nothing"));
        _game.Run(10);
        Assert.False(Scripts.IsScriptActive);
        Begin(PointAt("new_game"));
        _game.Run(10);
        Assert.True(Scripts.IsScriptActive);
        _game.TapAt(new Vector2(20, 900));
        _game.Run(10);
        Assert.False(Scripts.IsScriptActive);
        Assert.Empty(_game.Errors);
    }

    private static UXScriptAction PointAt(string name) => new()
    {
        Hold = new(),
        ShowUnderlay = true,
        HighlightElements = { new UXHighlightElement { Name = name } },
        ViewEvent = TutorialGame.On("RollComplete"),
    };

    private EntityTemplate Begin(params UXScriptAction[] actions)
    {
        var script = TutorialGame.Script(71, actions);
        _game.Do(() => Scripts.BeginUXScript(script));
        return script;
    }

    private void LeaveTable()
    {
        _game.Do(_game.Table.Back);
        _game.WaitUntil(() => LobbyScreenView.Current is { State: ScreenState.Shown }, 20, "The lobby does not come");
        _game.Run(1);
    }
}
