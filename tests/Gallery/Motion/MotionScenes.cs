/*
 * Plays clips, particles and flying coins over and over, so that their motion can be watched.
 * Clips and Particles pass their names to Show, which lays out a grid and calls a factory once per
 * name; the action it returns is what Repeat plays. CoinsToPurse builds its own stage instead, but
 * shares Background and Repeat with them.
 */
using System.Numerics;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

public static class MotionScenes
{
    /// <summary>All shared clips, each in a loop on its own card.</summary>
    public static SceneObject Clips() => Show(EngineApp.Current.Clips.Names, new Vector2(230, 150), static (name, node) =>
    {
        node.AddComponent(new Panel { Style = EngineApp.Current.Styles.Get<SurfaceStyle>("card-pink") });
        var player = node.AddComponent<ClipPlayer>();
        return () => player.Play(name);
    });

    /// <summary>All particle styles.</summary>
    public static SceneObject Particles() => Show(EngineApp.Current.Styles.All<ParticleStyle>().Select(style => style.Name), new Vector2(480, 420), static (name, node) =>
    {
        var particles = (Particles)node.AddComponent(new Particles { Auto = false, Style = EngineApp.Current.Styles.Get<ParticleStyle>(name) });
        // A style that stays behind is only visible as a trail when its source moves, so the node
        // swings back and forth between two points beside its starting position.
        if (particles.Style.StaysBehind)
        {
            node.Transform.FollowPath([node.Transform.Position + new Vector3(180, 60, 0), node.Transform.Position + new Vector3(-100, 140, 0)], 0.8f).Loop(LoopKind.Yoyo);
        }

        return particles.Play;
    });

    /// <summary>Coins that fly into a purse, whose amount counts up.</summary>
    public static SceneObject CoinsToPurse()
    {
        var app = EngineApp.Current;
        var root = Background();
        var purse = app.Layouts.Create<Purse>("UI/Widgets/Purse", root);
        purse.Transform.AnchoredPosition = new Vector2(250, 800);
        purse.Icon.Sprite = app.Sprites.Find("icons/coin-star");
        purse.JumpTo(1250);
        var from = new SceneObject("From");
        from.SetParent(root);
        from.Transform.AnchoredPosition = new Vector2(-250, -400);
        Repeat(root, 2.4f, () =>
        {
            PictureFlight.Send(root, purse.Icon.Sprite!, from.Transform.Position, purse.Icon.Transform.Position, 8, () => purse.Land());
            // The amount rises 0.8 seconds after the coins set off, to 1750 in the first round and
            // 2250 in the second.
            Tween.Call(0.8f, () => purse.Amount += 500).On(purse);
        });
        return root;
    }

    /// <summary>
    /// The factory receives the name and an empty node of 80% of the cell, so a cell of 230 by 150
    /// gives 184 by 120. It sets the node up once and returns the action to repeat.
    /// </summary>
    private static SceneObject Show(IEnumerable<string> names, Vector2 cell, Func<string, SceneObject, Action> make)
    {
        var root = Background();
        root.AddComponent(new Grid { CellSize = cell, Spacing = 28, Padding = new Insets(30), Alignment = new Vector2(0.5f, 0.5f) });
        foreach (string name in names)
        {
            var place = new SceneObject(name);
            place.SetParent(root);
            var label = new SceneObject("Name");
            label.AddComponent(new Label { Text = name, Style = EngineApp.Current.Styles.Get<TextStyle>("small") });
            label.SetParent(place);
            label.Transform.Stretch();
            // Moves the stretched label by half a cell and 8 more, which is -83 for a cell 150
            // high, to keep the name clear of the moving node.
            label.Transform.AnchoredPosition = new Vector2(0, -cell.Y / 2 - 8);
            var node = new SceneObject("Mover");
            node.SetParent(place);
            node.Transform.SetSize(cell * 0.8f);
            Repeat(node, 1.2f, make(name, node));
        }

        return root;
    }

    /// <summary>
    /// The action comes first and the pause after it, so nothing waits for the first play. The
    /// pause has to cover the length of the effect.
    /// </summary>
    private static void Repeat(SceneObject owner, float seconds, Action play) => new Sequence().Append(play).Wait(seconds).Loop().On(owner);

    private static SceneObject Background()
    {
        var root = new SceneObject("Motion");
        root.Transform.SizeDelta = EngineApp.ScreenSize;
        var back = new SceneObject("Background");
        back.SetParent(root);
        back.Transform.Stretch();
        back.AddComponent(new Panel { Style = EngineApp.Current.Styles.Get<SurfaceStyle>("background") });
        back.AddComponent<PictureBoundary>();
        // Show puts a grid on the same root, and without this the backdrop would take up the first
        // cell.
        back.AddComponent(new LayoutItem { IsIgnored = true });
        return root;
    }
}
