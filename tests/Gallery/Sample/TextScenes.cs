/*
 * Builds text samples as grids of labels for checking fonts, writing directions, tags and fitting.
 * Both scenes only choose texts and options: Styled turns each into a label, and Show places the
 * labels in cells on the background. The styles come from the current EngineApp, so one must exist
 * before a scene is called.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Gallery;

public static class TextScenes
{
    /// <summary>
    /// Each greeting gives two labels, so 15 greetings fill 30 cells. In two columns these take 15
    /// × 105 for the rows, 14 × 16 for the gaps and 2 × 20 for the padding, 1839 in height. Another
    /// language adds a row, so the cell height in Languages may have to shrink.
    /// </summary>
    private static readonly string[] Greetings =
    [
        "Your turn! +250", "Du bist dran! Größe", "Twoja kolej, żółć", "Sıra sende, ığüş", "Đến lượt bạn rồi", "Твой ход!", "Η σειρά σου",
        "התור שלך 250!", "حان دورك الآن 250!", "आपकी बारी है, खेलें", "ถึงตาคุณแล้ว น้ำ", "あなたの番です", "당신 차례예요", "轮到你了，掷骰子", "輪到你了，擲骰子",
    ];

    /// <summary>A title and a plain text in every language of the game.</summary>
    public static SceneObject Languages() => Show(105, Greetings.SelectMany(text => (Label[])[Styled(text, "title", new TextOptions { MinSize = 20, Wraps = false }), Styled(text, "body-light")]));

    /// <summary>Tags, emoji, mixed text directions, and texts that are too long for their box.</summary>
    public static SceneObject Formats() => Show(200,
    [
        Styled("Win <color=#FFE552>500</color> <sprite name=\"icons/coin\"> with <i>your friends</i>, <b>today</b>", "body-light"),
        Styled("Nice roll 🔥🔥 gg 👍🏽 ❤️ 😀 🇩🇪", "body-light"),
        Styled("ערב טוב Anna! יש לך 250 מטבעות (ועוד 3)", "body-light", new TextOptions { Align = TextAlign.Start }),
        Styled("مرحبا Ben، لديك 1,250 نقطة (مستوى 7)", "body-light", new TextOptions { Align = TextAlign.Start }),
        Styled("A headline that shrinks until it fits its box", "title", new TextOptions { MinSize = 20 }),
        Styled("All on one line, however long it gets", "title", new TextOptions { MinSize = 20, Wraps = false }),
        Styled("Maximiliana Featherstonehaugh the Third", "body-light", new TextOptions { Ellipsis = true, Wraps = false }),
        Styled("Two lines at most, and then three dots tell that there would be more to read", "body-light", new TextOptions { Ellipsis = true, MaxLines = 2 }),
        Styled("<size=150%>BIG</size> and <size=24>small</size>", "body-light"),
        Styled("「サイコロ」を振って、友だちに勝とう！ボーナスは毎日もらえるよ。", "body-light"),
    ]);

    /// <summary>
    /// Without options the label gets the defaults. Each call makes a new label, since Show
    /// attaches it to an object of its own.
    /// </summary>
    private static Label Styled(string text, string style, TextOptions? options = null) =>
        new() { Text = text, Style = EngineApp.Current.Styles.Get<TextStyle>(style), Options = options ?? TextOptions.Default };

    /// <summary>
    /// All cells are 500 wide, and the caller chooses the height to suit its longest texts. Labels
    /// appear in the order given.
    /// </summary>
    private static SceneObject Show(float height, IEnumerable<Label> labels)
    {
        var root = new SceneObject("Texts");
        root.Transform.SizeDelta = EngineApp.ScreenSize;
        root.AddComponent(new Panel { Style = EngineApp.Current.Styles.Get<SurfaceStyle>("background") });
        root.AddComponent(new Grid { CellSize = new Vector2(500, height), Spacing = 16, Padding = new Insets(20), Alignment = new Vector2(0.5f, 0) });
        foreach (var label in labels)
        {
            var cell = new SceneObject(label.Text);
            cell.AddComponent(new Panel { Style = EngineApp.Current.Styles.Get<SurfaceStyle>("well") });
            cell.SetParent(root);
            var node = new SceneObject("Label");
            node.AddComponent(label);
            node.SetParent(cell);
            // Makes the label fill its cell with a margin of 12, which sets the box that
            // shrinking, wrapping and ellipsis work with.
            node.Transform.Stretch(12);
        }

        return root;
    }
}
