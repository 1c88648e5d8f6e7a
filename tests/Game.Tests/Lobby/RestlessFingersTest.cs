using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Three fingers that press, slide and lift anywhere, with keys and hitches between, leave no screen in disorder.</summary>
public class RestlessFingersTest
{
    private const int Width = 108;
    private const int Height = 192;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void After_any_touches_the_lobby_comes_to_rest(int seed)
    {
        using var game = new ScreenGame(seed);
        var (app, host) = (game.Engine, game.Host);
        game.Game.Do(() => app.Layouts.Create("UI/Sample/Lobby", game.UI.SceneCanvas));
        Play(app, host, new Random(seed), frames: 1000);
        app.RunFor(1);
        for (int i = 0; i < 10 && game.Top is not null; i++)
        {
            game.PressBack();
            app.RunFor(0.5);
        }

        app.RunFor(4);
        Assert.Empty(game.Errors);
        Assert.Equal(["Lobby"], game.UI.Root.GetComponentsInChildren<Button>().Select(button => button.SceneObject.Path.Split('/')[4]).Distinct());
        Assert.Equal((0, 0), (app.Tweens.Count, app.Input.TouchCount));
        Assert.DoesNotContain(game.UI.Root.GetComponentsInChildren<Panel>(), panel => panel.Pressed != 0 || panel.IsLit);
        int drawn = host.FramesDrawn;
        app.RunFor(0.5);
        Assert.Equal(drawn, host.FramesDrawn);
    }

    private static void Play(EngineApp app, HeadlessHost host, Random random, int frames)
    {
        var fingers = new Vector2?[3];
        for (int i = 0; i < frames; i++)
        {
            int id = random.Next(fingers.Length);
            var place = new Vector2(random.Next(Width), random.Next(Height));
            switch (random.Next(8))
            {
                case < 4:
                    // Most touches are short and stay where they are.
                    host.Post(new HostEvent(fingers[id] is null ? HostEventKind.PointerDown : HostEventKind.PointerUp, id, fingers[id] ?? place));
                    fingers[id] = fingers[id] is null ? place : null;
                    break;
                case 4:
                    host.Post(new HostEvent(HostEventKind.PointerMove, id, place));
                    fingers[id] = fingers[id] is null ? null : place;
                    break;
                case 5 when random.Next(8) == 0:
                    host.PostKey(Key.Escape);
                    break;
            }

            app.Frame(random.Next(20) == 0 ? 0.2 : 1 / 60.0);
        }

        for (int id = 0; id < fingers.Length; id++)
        {
            host.Post(new HostEvent(HostEventKind.PointerUp, id, fingers[id] ?? default));
        }

        host.Post(new HostEvent(HostEventKind.PointerMove, 0, new Vector2(-1)));
    }
}
