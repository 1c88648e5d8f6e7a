using System.Text.RegularExpressions;
using Studio.Engine;

namespace Studio.Gallery;

/// <summary>A scene that plays without a display.</summary>
public sealed partial class SceneRun : IDisposable
{
    private const double MostSeconds = 20;
    private const double SecondsToSettle = 1.5;

    private readonly EngineApp _app;
    private readonly SampleGame _game;
    private readonly double _start;

    /// <param name="width">The width of the screen in pixels.</param>
    /// <param name="language">Whose texts are shown.</param>
    /// <param name="steps">What is done to the scene, as <see cref="Touch.Play"/> reads it.</param>
    /// <param name="height">Of the screen; 0 for the game's own proportions.</param>
    public SceneRun(GalleryScene scene, int width, string language, string steps = "", int height = 0)
    {
        Host = new HeadlessHost(width, height > 0 ? height : width * 16 / 9);
        _app = new EngineApp(Host) { Random = new Random(1) };
        _game = SceneCatalog.Open(_app, scene, language, steps);
        _start = _app.Clock.RealTime;
    }

    public HeadlessHost Host { get; }

    /// <inheritdoc cref="EngineApp.FramesPerDrawing"/>
    public int FramesPerDrawing { init => _app.FramesPerDrawing = value; }

    /// <summary>What has gone wrong so far.</summary>
    public IReadOnlyList<string> Errors => _app.Log.Errors;

    /// <summary>Plays on to a number of seconds from its beginning, and looks whether all texts are whole and stand in their boxes.</summary>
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
        }
    }

    /// <summary>Plays on until the scene has done all that it does, and its last movements are over.</summary>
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
