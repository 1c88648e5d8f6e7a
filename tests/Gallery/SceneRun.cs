using System.Numerics;
using System.Text.RegularExpressions;
using SkiaSharp;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Runs a scene without a display, and checks its layout.</summary>
public sealed partial class SceneRun : IDisposable
{
    private const double MostSeconds = 20;
    private const double SecondsToSettle = 1.5;

    /// <summary>Smallest allowed font size when a text is shrunk to fit, as a fraction of its normal size.</summary>
    private const float SmallestPart = 0.6f;

    /// <summary>Texts below this scale aren't checked, because they are part of a miniature of a screen.</summary>
    private const float SmallestScale = 0.55f;

    /// <summary>Minimum font size in canvas units. Corresponds to 9 pixels in a window with a height of 728.</summary>
    private const float SmallestLetters = 22.5f;

    /// <summary>Maximum size of a picture's pixel in canvas units.</summary>
    private const float MostEnlarged = 1.25f;

    private readonly EngineApp _app;
    private readonly SampleGame _game;
    private readonly double _start;

    /// <param name="width">The width of the screen in pixels.</param>
    /// <param name="language">The language of the texts.</param>
    /// <param name="steps">The steps to perform in the scene, in the format of <see cref="Touch.Play"/>.</param>
    /// <param name="height">The height of the screen in pixels; 0 for the game's default aspect ratio.</param>
    /// <param name="extras">Additional conditions that make the layout harder.</param>
    public SceneRun(GalleryScene scene, int width, string language, string steps = "", int height = 0, SampleExtras extras = SampleExtras.None)
    {
        Host = new HeadlessHost(width, height > 0 ? height : width * 16 / 9);
        _app = new EngineApp(Host) { Random = new Random(1) };
        _game = SceneCatalog.Open(_app, scene, language, steps, extras);
        _start = _app.Clock.RealTime;
    }

    public HeadlessHost Host { get; }

    /// <summary>Languages whose translations are also measured, without being shown.</summary>
    public IReadOnlyList<string> MeasuredIn { get; init; } = [];

    /// <inheritdoc cref="EngineApp.FramesPerDrawing"/>
    public int FramesPerDrawing { init => _app.FramesPerDrawing = value; }

    /// <summary>The errors found so far.</summary>
    public IReadOnlyList<string> Errors => _app.Log.Errors;

    /// <summary>Runs the scene until this many seconds after its start, then checks texts, pictures and touches.</summary>
    public void RunTo(double seconds)
    {
        _app.RunFor(_start + seconds - _app.Clock.RealTime);
        foreach (var label in _app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<Label>()))
        {
            if (label.StandsOver)
            {
                _app.Log.Error($"{label.SceneObject.Origin}: '{label.Text}' does not fit");
            }

            if (Placeholder().IsMatch(label.Text))
            {
                _app.Log.Error($"{label.SceneObject.Origin}: '{label.Text}' still has a placeholder");
            }

            foreach (string translation in MeasuredIn.Select(locale => _game.Texts.TranslateShown(label.Text, locale)).OfType<string>())
            {
                CheckTranslation(label, translation);
            }
        }

        foreach (var picture in _app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<Picture>()))
        {
            CheckPicture(picture);
        }

        CheckTouches();
        CheckSizes();
    }

    /// <summary>Checks that no purse covers a button, and that nothing blocks taps in a dialog that any tap closes.</summary>
    private void CheckTouches()
    {
        if (_app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<DialogMotion>()).LastOrDefault(dialog => !dialog.IsClosing) is not { } top)
        {
            return;
        }

        // Buttons in a list are ignored, because the player can scroll them.
        var buttons = top.SceneObject.GetComponentsInChildren<Button>().Where(button => button.IsActiveAndEnabled && button.SceneObject.GetComponentInParent<ScrollView>() is null).ToList();
        foreach (var purse in top.SceneObject.GetComponentsInChildren<PursePlace>().SelectMany(place => place.SceneObject.GetComponentsInChildren<ResourceWidget>()))
        {
            var place = PlaceOf(purse);
            foreach (var button in buttons.Where(button => !IsInside(button.SceneObject, purse.SceneObject) && PlaceOf(button).IntersectsWith(place)))
            {
                _app.Log.Error($"{button.SceneObject.Origin}: a purse covers '{button.SceneObject.Name}'");
            }
        }

        if (top.ClosesByAnyTap)
        {
            var hits = new HitTester(_app.Scene);
            for (float x = -500; x <= 500; x += 100)
            {
                for (float y = -900; y <= 900; y += 100)
                {
                    if (hits.Find(new Vector2(x, y)) is { } hit && hit.GetComponentInParent<IPointerClick>() is not (DialogMotion or Button))
                    {
                        _app.Log.Error($"{hit.Origin}: '{hit.Name}' blocks the tap that should close the dialog");
                    }
                }
            }
        }
    }

    private static bool IsInside(SceneObject? part, SceneObject whole)
    {
        while (part is not null && part != whole)
        {
            part = part.Parent;
        }

        return part is not null;
    }

    private static SKRect PlaceOf(Component part)
    {
        var corners = part.Transform.WorldCorners();
        return new SKRect(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y);
    }

    /// <summary>Finds text that is too small to read in a small window. Text that is still growing is ignored.</summary>
    private void CheckSizes()
    {
        var small = _app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<Label>()).Where(label => label.Text.Length > 0)
            .Select(label => (Label: label, Scale: ScaleOf(label), Size: SizeOf(label))).Where(found => found.Scale > SmallestScale && found.Size < SmallestLetters).ToList();
        if (small.Count > 0)
        {
            _app.RunFor(0.05);
        }

        foreach (var (label, scale, size) in small.Where(found => ScaleOf(found.Label) <= found.Scale))
        {
            _app.Log.Error($"{label.SceneObject.Origin}: '{label.Text}' has letters of {size:0.0} units");
        }

        static float SizeOf(Label label) => label.Block.SizeIn(new SKSize(label.Transform.Width - (2 * label.Style.Inset), label.Transform.Height)) * ScaleOf(label);
    }

    private static float ScaleOf(Label label)
    {
        var corners = label.Transform.WorldCorners();
        return label.Transform.Height > 0 ? (corners[1] - corners[0]).Length() / label.Transform.Height : 0;
    }

    /// <summary>Finds pictures that are enlarged too much. They would be blurred on a screen as wide as the canvas.</summary>
    private void CheckPicture(Picture picture)
    {
        if (picture is { Sprite: { } sprite, SceneObject.ActiveInHierarchy: true })
        {
            var corners = picture.Transform.WorldCorners();
            float across = (corners[3] - corners[0]).Length() / (Pixels(sprite).Width * picture.Window.Width);
            float up = (corners[1] - corners[0]).Length() / (Pixels(sprite).Height * picture.Window.Height);
            float scale = picture.Stretches || picture.Covers ? MathF.Max(across, up) : MathF.Min(across, up);
            if (scale > MostEnlarged)
            {
                _app.Log.Error($"{picture.SceneObject.Origin}: '{sprite.Name}' is enlarged {scale:0.00} times");
            }
        }

        static SKSizeI Pixels(Sprite sprite) => sprite.SharpAt(float.MaxValue).Info.Size;
    }

    /// <summary>Checks that a translation fits into its label in a readable size. Labels that adapt to their text can grow with it.</summary>
    private void CheckTranslation(Label label, string translation)
    {
        var room = new SKSize(label.Transform.Width - (2 * label.Style.Inset), label.Transform.Height);
        var box = new SKSize(
            MathF.Abs(label.Block.Measure().Width - room.Width) < 2 ? float.PositiveInfinity : room.Width,
            MathF.Abs(label.Block.HeightAt(room.Width) - room.Height) < 2 ? float.PositiveInfinity : room.Height);
        using var block = new TextBlock(_app.Fonts, translation, label.Style, label.Options);
        string? fault = block.MissingWords.Count > 0 ? "has letters that no face has"
            : block.LinesIn(box) is [.., var last] && !label.Ellipsis && last.EndsWith('…') && !block.Text.EndsWith('…') ? "is cut"
            : block.SizeIn(box) < Math.Min(SmallestPart * label.Style.Size, label.Block.SizeIn(room)) ? "gets too small"
            : null;
        if (fault is not null)
        {
            _app.Log.Error($"{label.SceneObject.Origin}: '{translation}' {fault} where '{label.Text}' stands");
        }
    }

    /// <summary>Runs the scene until it has performed all its steps and its last animations are over.</summary>
    public void RunToEnd()
    {
        while (!_game.Shown.IsCompleted && _app.Clock.RealTime - _start < MostSeconds)
        {
            _app.RunFor(0.1);
        }

        RunTo(_app.Clock.RealTime - _start + SecondsToSettle);
    }

    public void Dispose()
    {
        _game.Dispose();
        _app.Dispose();
    }

    [GeneratedRegex(@"\{\w+\}")]
    private static partial Regex Placeholder();
}
