using Studio.Engine;

namespace Studio.Gallery;

/// <summary>A window that shows one scene after the other. Left and Right change the scene, F5 or saving a layout shows it anew.</summary>
public static class GalleryWindow
{
    public static void Run(IReadOnlyCollection<string> names)
    {
        var scenes = SceneCatalog.Matching(names).ToArray();
        if (scenes.Length == 0)
        {
            Console.Error.WriteLine($"No scene is named like {string.Join(", ", names)}.");
            return;
        }

        using var app = new EngineApp(new SdlHost(new WindowSettings("Gallery")));
        using var watcher = new FileSystemWatcher(app.Assets.Root, "*.xml") { IncludeSubdirectories = true, EnableRaisingEvents = true };
        bool isChanged = false;
        watcher.Changed += (_, _) => Volatile.Write(ref isChanged, true);
        watcher.Created += (_, _) => Volatile.Write(ref isChanged, true);
        watcher.Renamed += (_, _) => Volatile.Write(ref isChanged, true);

        int shown = 0;
        void Show()
        {
            foreach (var root in app.Scene.Roots.ToArray())
            {
                root.Destroy();
            }

            Console.WriteLine(scenes[shown].FullName);
            SceneCatalog.Open(app, scenes[shown]);
        }

        app.Ticked += () =>
        {
            int step = (app.Input.WasPressed(Key.Right) ? 1 : 0) - (app.Input.WasPressed(Key.Left) ? 1 : 0);
            if (step != 0 || app.Input.WasPressed(Key.F5) || Volatile.Read(ref isChanged))
            {
                shown = (shown + step + scenes.Length) % scenes.Length;
                Volatile.Write(ref isChanged, false);
                app.ReloadLooks();
                Show();
            }
        };
        Show();
        app.Run();
    }
}
