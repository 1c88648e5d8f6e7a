using SkiaSharp;
using Studio.Engine;

namespace Studio.Gallery;

/// <summary>Draws scenes to picture files, without a display.</summary>
/// <param name="folder">Where the pictures go; each is named after its scene.</param>
/// <param name="width">The width of the screen in pixels.</param>
/// <param name="times">The seconds at which the scene is drawn; several make a strip, side by side.</param>
/// <param name="language">Whose texts are shown.</param>
/// <param name="steps">What is done to each scene, as <see cref="Touch.Play"/> reads it.</param>
public sealed class PngWriter(string folder, int width, double[] times, string language, string steps)
{
    /// <summary>Writes a picture per scene; gives the names of the scenes in which something failed.</summary>
    public IReadOnlyList<string> Write(IEnumerable<GalleryScene> scenes)
    {
        Directory.CreateDirectory(folder);
        var failed = new List<string>();
        foreach (var scene in scenes)
        {
            string file = Path.Combine(folder, scene.FullName + ".png");
            int errors;
            try
            {
                errors = Write(scene, file);
            }
            catch (Exception e)
            {
                errors = 1;
                Console.Error.WriteLine($"{scene.FullName}: {e}");
            }

            Console.WriteLine(errors == 0 ? file : $"{file}  FAILED, {errors} errors");
            if (errors > 0)
            {
                failed.Add(scene.FullName);
            }
        }

        return failed;
    }

    private int Write(GalleryScene scene, string file)
    {
        int height = width * 16 / 9;
        var host = new HeadlessHost(width, height);
        using var app = new EngineApp(host) { Random = new Random(1) };
        using var game = SceneCatalog.Open(app, scene, language, steps);
        using var strip = SKSurface.Create(new SKImageInfo(width * times.Length, height));
        double start = app.Clock.RealTime;
        for (int i = 0; i < times.Length; i++)
        {
            app.RunFor(start + times[i] - app.Clock.RealTime);
            foreach (var label in app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<Label>()).Where(label => label.StandsOver))
            {
                app.Log.Error($"{label.SceneObject.Origin}: '{label.Text}' does not fit");
            }

            using var picture = host.Capture();
            strip.Canvas.DrawBitmap(picture, i * width, 0, SKSamplingOptions.Default);
        }

        using var image = strip.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        data.SaveTo(stream);
        return app.Log.Errors.Count;
    }
}
