using SkiaSharp;

namespace Studio.Gallery;

/// <summary>Draws scenes to PNG files, without a display.</summary>
/// <param name="folder">The output folder. Each file is named after its scene.</param>
/// <param name="width">The width of the screen in pixels.</param>
/// <param name="height">The height of the screen in pixels; 0 for the game's default aspect ratio.</param>
/// <param name="times">The seconds at which the scene is captured. Several captures are placed side by side.</param>
/// <param name="language">The language of the texts.</param>
/// <param name="steps">The steps to perform in each scene, in the format of <see cref="Touch.Play"/>.</param>
/// <param name="extras">Additional conditions that make the layout harder.</param>
public sealed class PngWriter(string folder, int width, int height, double[] times, string language, string steps, SampleExtras extras)
{
    /// <summary>Writes a picture for each scene. Returns the names of the scenes with errors.</summary>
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
        using var run = new SceneRun(scene, width, language, steps, height, extras);
        using var strip = SKSurface.Create(new SKImageInfo(width * Math.Max(1, times.Length), run.Host.PixelSize.Height));
        for (int i = 0; i < Math.Max(1, times.Length); i++)
        {
            if (times.Length == 0)
            {
                run.RunToEnd();
            }
            else
            {
                run.RunTo(times[i]);
            }

            using var picture = run.Host.Capture();
            strip.Canvas.DrawBitmap(picture, i * width, 0, SKSamplingOptions.Default);
        }

        using var image = strip.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        data.SaveTo(stream);
        return run.Errors.Count;
    }
}
