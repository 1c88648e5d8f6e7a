/*
 * Checks that a frame of scrolling costs about as much for 10,000 rows as for 50, and that it fits
 * into a sixtieth of a second. Make builds a headless app around one list, whose Rows delegate
 * supplies the sizes and texts. Scroll then moves that list and runs a single frame.
 */
using Studio.Engine;

namespace Studio.Benchmarks;

public static class ListBenchmarks
{
    public static void ScrollingALongList()
    {
        using var longApp = Make(10_000, out var longList);
        using var shortApp = Make(50, out var shortList);
        Bench.Compare("Scrolling 10,000 rows: one frame", () => Scroll(longApp, longList), "50 rows", () => Scroll(shortApp, shortList), 1.1, 201);
        Bench.Within("Scrolling 10,000 rows: one frame", () => Scroll(longApp, longList), 1 / 60.0, 201);
    }

    private static void Scroll(EngineApp app, RecyclingList list)
    {
        // Both apps are alive during the comparison, so each step first has to select its own.
        app.MakeCurrent();
        // Returns to the start when another 50 would pass the end, so a measurement can run for
        // any number of frames.
        list.ScrollPosition = list.ScrollPosition + 50 > list.ScrollSize ? 0 : list.ScrollPosition + 50;
        app.Frame();
    }

    private static EngineApp Make(int count, out RecyclingList list)
    {
        var app = new EngineApp(new HeadlessHost(540, 960));
        app.Layouts.Types.Add(typeof(Game.PlayerRow).Assembly);
        var root = new SceneObject("Screen");
        root.Transform.Stretch();
        var background = new SceneObject("Background");
        background.SetParent(root);
        background.Transform.Stretch();
        background.AddComponent(new Panel { Style = app.Styles.Get<SurfaceStyle>("background") });
        background.AddComponent<PictureBoundary>();
        list = app.Layouts.Create<RecyclingList>("UI/Widgets/RecyclingList", root);
        list.Transform.Stretch(40);
        list.Spacing = 20;
        list.Delegate = new Rows(count, app.Layouts.Template("UI/Widgets/PlayerRow")!.AddComponent<RecyclingCell>());
        list.Reload();
        // The first frame runs here, which keeps its work out of the measurement.
        app.Frame();
        return app;
    }

    private sealed class Rows(int count, RecyclingCell template) : IListDelegate
    {
        public int GetNumberOfCells(RecyclingList list) => count;

        public float GetCellViewSize(RecyclingList list, int dataIndex) => 150;

        public RecyclingCell GetCellView(RecyclingList list, int dataIndex, int cellIndex)
        {
            var view = list.GetCellView(template);
            // The view may have shown another row before, so the text is set at each request.
            view.SceneObject.Find("Name")!.GetComponent<Label>()!.Text = $"Player {dataIndex}";
            return view;
        }
    }
}
