/*
 * Compares frames of the prize wheel, the scratch card and the prize picking with frames of a
 * second game in which photographs stand in for animated parts. Each benchmark opens the same
 * scene twice with Open, changes one of the two with Replace, and sets both in motion. The games
 * are disposed by hand before the engines, which are disposed when the method ends.
 */
using System.Numerics;
using Studio.Engine;
using Studio.Gallery;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>Compares the animations of the prize games with animations of plain pictures.</summary>
public static class PrizeGameBenchmarks
{
    private const double Goal = 1.5;

    public static void ASpinningWheel()
    {
        using var app = Open(PrizeWheelScenes.Wheel, out var game);
        using var other = Open(PrizeWheelScenes.Wheel, out var otherGame);
        var still = Find<PrizeWheel>(other);
        var disc = otherGame.Game.Do(() => new[] { still.Disc.SceneObject, still.Bulbs.SceneObject, still.Arrow.SceneObject }.Select(Replace).First());
        // A full turn at constant speed that repeats without a pause, so that every measured frame
        // turns the disc.
        game.Game.Do(() => Find<PrizeWheel>(app).Disc.Transform.TurnRoundTo(-360, 1).Ease(Ease.Linear).Loop());
        otherGame.Game.Do(() => disc.Transform.TurnRoundTo(-360, 1).Ease(Ease.Linear).Loop());
        Bench.Compare("A prize wheel spins: one frame", () => app.Frame(), "its parts as pictures", () => other.Frame(), Goal, 301);
        game.Dispose();
        otherGame.Dispose();
    }

    public static void Scratching()
    {
        using var app = Open(PrizeWheelScenes.ScratchCard, out var game);
        using var other = Open(PrizeWheelScenes.ScratchCard, out var otherGame);
        var cover = Find<ScratchCover>(app);
        cover.IsLocked = false;
        var picture = otherGame.Game.Do(() => Replace(Find<ScratchCover>(other).SceneObject)).GetComponent<Picture>()!;
        int frame = 0;
        // The finger goes down once, before anything is measured, so that the moves that follow
        // belong to one press.
        Post(app, HostEventKind.PointerDown, cover.Transform, 0);
        Bench.Compare("A finger rubs a scratch card: one frame", () =>
        {
            Post(app, HostEventKind.PointerMove, cover.Transform, frame++);
            app.Frame();
        }, "its cover as a picture", () =>
        {
            // The alpha differs between even and odd counts, so that the picture has to be drawn
            // anew too. The counter is advanced by the other action.
            picture.Alpha = frame % 2 == 0 ? 1 : 0.99f;
            other.Frame();
        }, Goal, 301);
        game.Dispose();
        otherGame.Dispose();
    }

    public static void APicksFlights()
    {
        using var app = Open(() => PickPrizeScenes.Flying().WrapErrors(), out var game);
        using var other = Open(() => PickPrizeScenes.Flying().WrapErrors(), out var otherGame);
        game.Game.Do(() => FlyOn(app, Parts(app)));
        // Parts returns a finished list before the first part is replaced, so hiding the originals
        // can't disturb the search.
        otherGame.Game.Do(() => FlyOn(other, [.. Parts(other).Select(part => Replace(part.SceneObject).Transform)]));
        Bench.Compare("Prizes fly after a pick: one frame", () => app.Frame(), "the same as pictures", () => other.Frame(), Goal, 301);
        game.Dispose();
        otherGame.Dispose();

        // Everything that moves during a pick: sky, moon, asteroid, prizes and lever.
        static List<RectTransform> Parts(EngineApp app)
        {
            var view = Find<PickPrizeView>(app);
            return [view.Sky, view.Moon, view.Lever, view.Asteroid, .. view.Space.SceneObject.GetComponentsInChildren<ShopBundleSingleItem>().Select(prize => prize.Transform)];
        }
    }

    /// <summary>Repeats the movements of a pick endlessly.</summary>
    private static void FlyOn(EngineApp app, List<RectTransform> parts)
    {
        var view = Find<PickPrizeView>(app);
        // The scene's own tweens are stopped first, as they would move the same objects as the
        // loops below.
        view.Space.KillTweens();
        view.Cabin.KillTweens();
        view.Space.MoveYTo(7, 0.1f).Loop(LoopKind.Yoyo);
        view.Cabin.MoveYTo(view.Cabin.AnchoredPosition.Y + 4, 0.1f).Loop(LoopKind.Yoyo);
        // The targets are relative to where the part is now: one at height 100 with scale 1 swings
        // between 100 and 10, and between scale 1 and 1.2. Calling this again in mid-flight would
        // shift the range.
        foreach (var part in parts)
        {
            part.KillTweens();
            part.MoveYTo(part.AnchoredPosition.Y - 90, 1.2f).Loop(LoopKind.Yoyo);
            part.ScaleTo(part.LocalScale * 1.2f, 1.2f).Loop(LoopKind.Yoyo);
        }
    }

    private static EngineApp Open(Action scene, out SampleGame game)
    {
        var app = new EngineApp(new HeadlessHost(540, 960));
        app.Layouts.Types.Add(typeof(MainGame).Assembly);
        game = new SampleGame(app);
        game.Game.Do(scene);
        // Lets the scene appear and settle before anybody looks for its components.
        game.Game.Advance(2);
        return app;
    }

    /// <summary>
    /// Takes the first match in the order of the scene's roots, and throws if there is none.
    /// </summary>
    private static T Find<T>(EngineApp app) where T : Component => app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<T>()).First();

    /// <summary>Replaces an object by a picture of it.</summary>
    private static SceneObject Replace(SceneObject part)
    {
        var picture = new SceneObject(part.Name);
        picture.SetParent(part.Parent);
        picture.Transform.SetSize(part.Transform.Size);
        picture.Transform.Position = part.Transform.Position;
        // Photographed while the part is still active, at half its size. The cast comes before the
        // division, so a width of 301.8 gives 150 pixels.
        picture.AddComponent(new Picture { Sprite = Sprite.Photograph(part.Name, part, (int)part.Transform.Width / 2, (int)part.Transform.Height / 2) });
        part.SetActive(false);
        return picture;
    }

    /// <summary>Moves the finger in circles.</summary>
    private static void Post(EngineApp app, HostEventKind kind, RectTransform cover, int frame)
    {
        // Converts a point of the scene to a point of the host. The height is subtracted because
        // the two count it in opposite directions.
        var (scale, origin) = app.View;
        // A step of 0.2 radians closes a circle, with a radius of 300 units, after about 31
        // frames. Frame 0 is the point to the right of the centre.
        var (sin, cos) = MathF.SinCos(frame * 0.2f);
        ((HeadlessHost)app.Host).Post(new HostEvent(
            kind, 1, new Vector2(origin.X + (cover.Position.X + cos * 300) * scale, origin.Y - (cover.Position.Y + sin * 300) * scale)));
    }
}
