/*
 * Shows recycling lists with many entries, as rows of players and as a grid of avatars. Both
 * scenes go through Show, which builds the screen, applies the scene's settings, connects the
 * SampleRows delegate and loads the list. The delegate calls back into FillPlayer or Picture when
 * the list asks for a cell.
 */
using System.Numerics;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

public static class ListScenes
{
    private static readonly string[] Faces = ["fox", "panda", "bear", "cat-face", "dragon-face", "unicorn", "owl", "koala", "robot", "penguin"];

    /// <summary>Ten thousand players in a list that only creates the visible rows, scrolled down by two thirds.</summary>
    public static SceneObject Players() => Show(new SampleRows(10_000, "PlayerRow", 150) { Fill = FillPlayer }, list =>
    {
        // A row takes 150 + 20 = 170 units, so about ten of the ten thousand fit into the height
        // of 1700.
        list.Spacing = 20;
        list.Padding = new Insets(24, 30, 24, 60);
    }, new Vector2(1000, 1700), list => list.JumpTo(6666, 0.5f, 0.5f));

    /// <summary>A grid of avatars.</summary>
    public static SceneObject Avatars() => Show(new SampleRows(200, "Avatar", 132) { Fill = static (view, i) => Picture(view, "Face", i) }, list =>
    {
        list.Columns = 6;
        list.Spacing = 30;
        list.Padding = new Insets(36, 30, 36, 60);
    }, new Vector2(1000, 1200), _ => { });

    private static SceneObject Show(SampleRows rows, Action<RecyclingList> setUp, Vector2 size, Action<RecyclingList> then)
    {
        var app = EngineApp.Current;
        var root = new SceneObject("Screen");
        root.Transform.Stretch();
        root.AddComponent(new Panel { Style = app.Styles.Get<SurfaceStyle>("background") });
        root.AddComponent<PictureBoundary>();
        var list = app.Layouts.Create<RecyclingList>("UI/Widgets/RecyclingList", root);
        // Both anchors are at the same point, so SizeDelta is the list's whole size.
        list.Transform.AnchorMin = list.Transform.AnchorMax = new Vector2(0.5f);
        list.Transform.SizeDelta = size;
        setUp(list);
        list.Delegate = rows;
        list.Reload();
        // Runs after Reload, as the list can't jump to a row before it knows its rows.
        then(list);
        return root;
    }

    private static void FillPlayer(SceneObject view, int index)
    {
        Picture(view, "Face", index);
        // Index 6666 becomes place 6667 with an amount of (10,000 - 6666) * 13 = 43,342. The
        // 10,000 matches the length of the list, so amounts fall down to 13 in the last row.
        var row = view.GetComponent<PlayerRow>()!;
        (row.Place, row.Text, row.Amount) = (index + 1, $"Player {index + 1:N0}", (10_000 - index) * 13);
    }

    /// <summary>
    /// The remainder repeats the ten faces: index 6666 gives 6, the owl.
    /// </summary>
    private static void Picture(SceneObject view, string part, int index) =>
        view.Find(part)!.GetComponent<Picture>()!.Sprite = EngineApp.Current.Sprites.Find("avatars/" + Faces[index % Faces.Length]);
}
