using Studio.Engine;

namespace Studio.Benchmarks;

/// <summary>What a player waits for, on a large window without a GPU.</summary>
public static class WaitingBenchmarks
{
    private const double OneFrame = 1 / 60.0;

    /// <summary>Begins this program anew, so that nothing is warm.</summary>
    public static void TheStart() => Bench.Within("From nothing to the lobby's first picture", () => ThisProgram.Run(nameof(ShowLobby)), 1, 5);

    public static void TheFirstPictureOfTheLobby() => Bench.Within("The lobby's first picture, 1080 x 1920", () => Lobby().Dispose(), 0.25, 9);

    public static void ADialogsFirstFrame()
    {
        using var app = Lobby();
        foreach (string name in new[] { "Dialog", "Offer", "List", "Reward" })
        {
            SceneObject? dialog = null;
            Bench.Within($"{name}: its first frame over the lobby", () => dialog = Open(app, name), () => Close(app, dialog!), OneFrame, 15);
            dialog = Open(app, name);
            Bench.Within($"{name}: the twelve frames in which it opens", () => app.RunFor(0.2), () =>
            {
                Close(app, dialog);
                dialog = Open(app, name);
            }, 12 * OneFrame, 15);
            Close(app, dialog);
        }
    }

    public static void ANewWindowSize()
    {
        using var app = Lobby();
        var host = (HeadlessHost)app.Host;
        int step = 0;
        Bench.Within("A frame while the window is resized", () =>
        {
            step++;
            host.Resize(1080 - step % 50 * 4, 1920 - step % 50 * 7);
            app.Frame();
        }, OneFrame, 45);
    }

    public static void AListOf10000Rows()
    {
        using var app = Lobby();
        int[] items = [.. Enumerable.Range(0, 10_000)];
        SceneObject? root = null;
        Bench.Within("A list of 10,000 rows: its first frame", () =>
        {
            var list = app.Do(() => app.Layouts.Create<RecyclingList>("UI/Widgets/RecyclingList"));
            root = list.SceneObject;
            app.Do(() => list.Show(items, app.Layouts.Template("UI/Widgets/PlayerRow")!.Transform.SceneObject.GetComponent<Panel>()!, (_, _) => { }));
            app.Frame();
        }, () => Close(app, root!), OneFrame, 15);
    }

    internal static void ShowLobby() => Lobby().Dispose();

    private static SceneObject Open(EngineApp app, string name)
    {
        var dialog = app.Do(() => app.Layouts.Create("UI/Sample/" + name))!;
        app.Frame();
        return app.Layouts.Problems.Count == 0 ? dialog : throw new InvalidOperationException(string.Join('\n', app.Layouts.Problems));
    }

    private static void Close(EngineApp app, SceneObject dialog)
    {
        dialog.Destroy();
        app.RunFor(0.1);
    }

    private static EngineApp Lobby() => Screens.Open("UI/Lobby/LobbyScreenView");
}
