/*
 * Builds a scrollable column with a button for each scene and a title above each group. Show
 * creates the entries in the order of the list and passes a clicked scene's index to the callback.
 * Write adds the text of both titles and buttons.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Gallery;

/// <summary>The list of all scenes. A click opens one.</summary>
internal static class SceneMenu
{
    public static void Show(EngineApp app, IReadOnlyList<GalleryScene> scenes, Action<int> open)
    {
        var back = new SceneObject("Menu");
        back.Transform.Stretch();
        back.AddComponent(new Panel { Style = app.Styles.Get<SurfaceStyle>("background") });
        var scroll = app.Layouts.Create<ScrollView>("UI/Widgets/ScrollView", back);
        scroll.Transform.Stretch();
        var column = new Column { Spacing = 16, Padding = new Insets(48), Fill = true };
        scroll.Content.SceneObject.AddComponent(column);
        string group = "";
        for (int i = 0; i < scenes.Count; i++)
        {
            // Each handler needs its own copy. If they shared the loop variable, every click would
            // pass scenes.Count.
            int index = i;
            // Compares only with the previous scene, so a group's scenes must be adjacent, or its
            // title appears again.
            if (scenes[i].Group != group)
            {
                group = scenes[i].Group;
                Write(app, scroll.Content.SceneObject, group, "title", 130);
            }

            var button = app.Layouts.Create<Button>("UI/Widgets/Button", scroll.Content.SceneObject);
            button.GetComponent<Panel>()!.Style = app.Styles.Get<SurfaceStyle>("row");
            Write(app, button.Content!.SceneObject, scenes[i].Name, "body", 0);
            button.Clicked += () => open(index);
        }
    }

    private static void Write(EngineApp app, SceneObject parent, string text, string style, float height)
    {
        var label = new SceneObject(text);
        label.SetParent(parent);
        label.Transform.Stretch();
        label.AddComponent(new Label { Text = text, Style = app.Styles.Get<TextStyle>(style) });
        // With a height of 0, as in buttons, the label stays stretched over its parent. A title is
        // anchored to a point instead, so that its own height counts.
        if (height > 0)
        {
            label.Transform.AnchorMin = label.Transform.AnchorMax = new Vector2(0.5f);
            label.Transform.SetSize(new Vector2(0, height));
        }
    }
}
