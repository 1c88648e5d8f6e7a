using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Three fingers press, slide and lift at random, along with keys and slow frames. No screen may end up in an invalid state.</summary>
public class RestlessFingersTest
{
    private const int Width = 108;
    private const int Height = 192;

    private static bool IsDialogOpen => ServiceLocator.UI.CurrentlyDisplayedDialogs.Values.Any(dialog => dialog.Exists())
        || LoadingScreen.Instance is not null;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Random_touches_never_block_the_way_back_to_an_idle_home_screen(int seed)
    {
        using var game = new StartedGame();
        game.StartFirstMatch();
        game.Leave();
        Play(game, new Random(seed), frames: 1500);

        game.Game.Advance(3);
        for (int i = 0; i < 40 && (IsDialogOpen || game.View is not LobbyScreenView { State: ScreenState.Shown }); i++)
        {
            game.Host.PostKey(Key.Escape);
            game.Game.Advance(1);
        }

        Assert.IsType<LobbyScreenView>(game.View);
        game.Game.Do(HomeTabContent.EndNewGameTutorial);
        // Pulling down a list shows a spinner until the services have responded, which takes real time.
        game.WaitUntil(() => !game.View!.SceneObject.GetComponentsInChildren<LoadingSpinner>().Any(spinner => spinner.SceneObject.ActiveInHierarchy));
        game.Game.Advance(5);
        Assert.Empty(game.Errors);
        Assert.Equal(0, game.Engine.Input.TouchCount);
        Assert.DoesNotContain(game.View!.SceneObject.GetComponentsInChildren<Panel>(), panel => panel.Pressed != 0 || panel.IsLit);
        int drawn = game.Host.FramesDrawn;
        game.Game.Advance(0.5);
        Assert.Equal(drawn, game.Host.FramesDrawn);
    }

    private static void Play(StartedGame game, Random random, int frames)
    {
        var host = game.Host;
        var fingers = new Vector2?[3];
        for (int i = 0; i < frames; i++)
        {
            int id = random.Next(fingers.Length);
            var place = new Vector2(random.Next(Width), random.Next(Height));
            switch (random.Next(8))
            {
                case < 4:
                    // Most touches are short and don't move.
                    host.Post(new HostEvent(fingers[id] is null ? HostEventKind.PointerDown : HostEventKind.PointerUp, id, fingers[id] ?? place));
                    fingers[id] = fingers[id] is null ? place : null;
                    break;
                case 4:
                    host.Post(new HostEvent(HostEventKind.PointerMove, id, place));
                    fingers[id] = fingers[id] is null ? null : place;
                    break;
                case 5 when random.Next(8) == 0 && (IsDialogOpen || game.View is not LobbyScreenView):
                    // On the home screen, the back key would ask whether to quit, and a random tap might confirm it.
                    host.PostKey(Key.Escape);
                    break;
            }

            game.Game.Advance(random.Next(20) == 0 ? 0.2 : 1 / 60.0);
        }

        for (int id = 0; id < fingers.Length; id++)
        {
            host.Post(new HostEvent(HostEventKind.PointerUp, id, fingers[id] ?? default));
        }

        host.Post(new HostEvent(HostEventKind.PointerMove, 0, new Vector2(-1)));
    }
}
