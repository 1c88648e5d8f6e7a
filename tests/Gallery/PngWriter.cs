using Studio.Engine;

namespace Studio.Gallery;

/// <summary>Draws scenes to picture files, without a display.</summary>
public static class PngWriter
{
    /// <summary>Writes one picture per scene, taken when it has moved for so many seconds; gives the number of scenes that failed.</summary>
    public static int Write(string folder, IReadOnlyCollection<string> names, int width, double seconds)
    {
        int failed = 0;
        foreach (var scene in SceneCatalog.Matching(names))
        {
            var host = new HeadlessHost(width, width * 16 / 9);
            using var app = new EngineApp(host) { Random = new Random(1) };
            SceneCatalog.Open(app, scene);
            app.RunFor(seconds);
            string file = Path.Combine(folder, scene.FullName + ".png");
            host.SavePng(file);
            Console.WriteLine($"{file}{(app.Log.Errors.Count > 0 ? $"  {app.Log.Errors.Count} errors" : "")}");
            failed += app.Log.Errors.Count > 0 ? 1 : 0;
        }

        return failed;
    }
}
