/*
 * Builds a grid with one panel per surface style, named after it, so a new style appears without a
 * change here. It needs a current EngineApp, which supplies the styles and the screen size.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Gallery;

public static class SurfaceScenes
{
    /// <summary>Every surface style on the game's background.</summary>
    public static SceneObject AllSurfaces()
    {
        var app = EngineApp.Current;
        var root = new SceneObject("Surfaces");
        root.Transform.SizeDelta = EngineApp.ScreenSize;
        root.AddComponent(new Panel { Style = app.Styles.Get<SurfaceStyle>("background") });
        root.AddComponent(new Grid { CellSize = new Vector2(300, 130), Spacing = 40, Padding = new Insets(40), Alignment = new Vector2(0.5f, 0) });
        // The background already fills the root, so it gets no cell, and neither does the curtain.
        foreach (var style in app.Styles.All<SurfaceStyle>().Where(s => s.Name is not ("background" or "curtain")))
        {
            var node = new SceneObject(style.Name);
            node.AddComponent(new Panel { Style = style });
            node.SetParent(root);
        }

        return root;
    }
}
