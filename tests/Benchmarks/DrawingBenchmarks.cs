/*
 * Measures frames of whole screens at 540 by 960 without a real window. Each scenario opens its
 * own EngineApp through Lobby or Open, changes the scene, lets it run for a moment and then times
 * app.Frame, a direct DrawTo or the creation of a dialog. Limits are in seconds, so 1 / 60.0
 * allows about 16.7 ms, one frame at 60 frames per second. Since the app is disposed at the end,
 * changes to a scene don't reach the next scenario.
 */
using System.Numerics;
using SkiaSharp;
using Studio.Engine;

namespace Studio.Benchmarks;

public static class DrawingBenchmarks
{
    private static readonly SKSizeI Window = new(540, 960);

    public static void AStillScreen()
    {
        using var app = Lobby(out var host);

        // These animations, such as the shine on the play button, run every few seconds on purpose.
        foreach (var clip in app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<ClipPlayer>(true)).ToArray())
        {
            clip.Enabled = false;
        }

        // Three seconds let movements that are still under way come to rest before the drawn
        // frames are counted.
        app.RunFor(3);
        int drawn = host.FramesDrawn;
        Bench.Within("An idle lobby: one frame", () => app.Frame(), 0.0001, 301);
        // An idle frame is only this cheap if nothing is drawn, so the count must not rise during
        // the measurement.
        Bench.Count("  frames drawn meanwhile", host.FramesDrawn - drawn, 0);
    }

    public static void AMovingScreen()
    {
        using var app = Lobby(out _);
        // Without cached pictures everything is drawn again, as on a screen where everything moves.
        foreach (var boundary in app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<PictureBoundary>(true)).ToArray())
        {
            boundary.Enabled = false;
        }

        using var surface = SKSurface.Create(new SKImageInfo(Window.Width, Window.Height));
        // Records the drawing commands of the same screen. Replaying them costs what Skia itself
        // needs, so the difference is the engine's own work. The boundaries have to be off before
        // this, so that both sides draw everything.
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(Window));
        app.DrawTo(canvas, Window);
        using var picture = recorder.EndRecording();
        Bench.Compare("A lobby in which everything moves", () => app.DrawTo(surface.Canvas, Window), "Skia's replay", () => surface.Canvas.DrawPicture(picture), 1.2);
    }

    public static void SixDiceOverTheLobby()
    {
        using var app = Lobby(out _);
        app.Do(() =>
        {
            for (int i = 0; i < 6; i++)
            {
                var die = new SceneObject("Die");
                die.Transform.SizeDelta = new(180);
                var cube = (Cube)die.AddComponent(new Cube { Faces = [.. Enumerable.Range(1, 6).Select(side => app.Sprites.Find($"icons/dice-{side}")!)] });
                // All angles end on full turns, so each loop starts in the pose in which the last
                // one ended, without a jump.
                Tween.Value(Vector3.Zero, new Vector3(360, 720, 360), 1.7f, angles => cube.Angles = angles).Ease(Ease.Linear).Loop();
                // Spreads the dice from x = -400 to 400 in steps of 160.
                die.Transform.AnchoredPosition = new(-400 + i * 160, -600);
                // Durations from 0.9 to 1.4 seconds bring the dice out of step, so they don't all
                // turn back in the same frame.
                die.Transform.MoveYTo(600, 0.9f + i * 0.1f).Loop(LoopKind.Yoyo);
            }

            return true;
        });
        // One frame runs unmeasured, so that the first drawing of the new dice isn't part of the
        // result.
        app.Frame();
        Bench.Within("Six dice fly over the lobby: one frame", () => app.Frame(), 1 / 60.0, 121);
    }

    /// <summary>The dice are in the layer that the table uses for throws.</summary>
    public static void SixDiceOverTheTable()
    {
        using var app = Open("UI/MatchScreen/GameScreenView", out _);
        // Measured before the dice are added, because they would keep the table from being idle.
        Bench.Within("An idle table: one frame", () => app.Frame(), 0.0001, 301);
        app.Do(() =>
        {
            // First throws if the layout has no part of this name, so renaming the container
            // breaks this benchmark.
            var air = app.Scene.Roots.SelectMany(root => root.Subtree()).First(part => part.Name == "DiceRollContainer");
            for (int i = 0; i < 6; i++)
            {
                var die = new SceneObject("Die");
                die.SetParent(air);
                die.Transform.SizeDelta = new(180);
                var cube = (Cube)die.AddComponent(new Cube { Faces = [.. Enumerable.Range(1, 6).Select(side => app.Sprites.Find($"icons/dice-{side}")!)] });
                cube.RollTo(i + 1, 10, rounds: 20, height: 0);
                die.Transform.AnchoredPosition = new(-400 + i * 160, -600);
                die.Transform.MoveYTo(300, 0.6f + i * 0.05f).Loop(LoopKind.Yoyo);
            }

            return true;
        });
        app.Frame();
        Bench.Within("Six dice fly over the table: one frame", () => app.Frame(), 1 / 60.0, 121);
    }

    public static void AWheelInADialog()
    {
        using var app = Lobby(out _);
        app.Do(() =>
        {
            var box = app.Layouts.Create("UI/Sample/Offer")!.Find("Box")!;
            var wheel = new SceneObject("Wheel");
            wheel.SetParent(box);
            wheel.Transform.SizeDelta = new(800);
            wheel.AddComponent(new Picture { Sprite = app.Sprites.Find("icons/prize-wheel") });
            // A full turn at constant speed ends where it began, so the wheel spins evenly across
            // loops.
            wheel.Transform.TurnRoundTo(360, 1.1f).Ease(Ease.Linear).Loop();
            return true;
        });
        app.RunFor(1);
        Bench.Within("A wheel spins in a dialog over the lobby: one frame", () => app.Frame(), 1 / 60.0, 121);
    }

    public static void ADialogOf30Lines()
    {
        using var app = Lobby(out _);
        // The first dialog is created and destroyed unmeasured, which keeps the cost of first use
        // out of the result.
        app.Do(() => app.Layouts.Create("UI/Sample/Dialog"))!.Destroy();
        // Destroying the dialog is part of the measured time; otherwise the dialogs would pile up
        // in the scene and slow down later rounds.
        Bench.Within("A dialog of 30 lines from its layout", () => app.Do(() => app.Layouts.Create("UI/Sample/Dialog"))!.Destroy(), 0.002, 101);
    }

    private static EngineApp Lobby(out HeadlessHost host) => Open("UI/Lobby/LobbyScreenView", out host);

    private static EngineApp Open(string layout, out HeadlessHost host)
    {
        // Screens.Open has to return an app with a HeadlessHost, or the cast below throws. The
        // half second gives the screen time to settle before a scenario changes it.
        var app = Screens.Open(layout, Window.Width, Window.Height);
        host = (HeadlessHost)app.Host;
        app.RunFor(0.5);
        return app;
    }
}
