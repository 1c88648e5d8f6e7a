using System.Reflection;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>A screen, dialog or widget with sample data.</summary>
public sealed record GalleryScene(string Group, string Name, Func<object?> Show)
{
    public string FullName => $"{Group}.{Name}";
}

/// <summary>
/// Finds all scenes: the public static methods without parameters in classes whose names end in "Scenes". A scene opens something in the running
/// game. If it then continues with simulated touches, it returns a task.
/// </summary>
public static class SceneCatalog
{
    /// <summary>Loggers whose warnings count as errors, because the mistakes can't be seen in a picture.</summary>
    private static readonly string[] SilentMistakes = [typeof(LocalizationManager).FullName!, typeof(StateSwitch).FullName!, typeof(TextLabelLocalizer).FullName!];

    public static IReadOnlyList<GalleryScene> All { get; } =
    [
        .. from type in typeof(SceneCatalog).Assembly.GetTypes()
           where type.Name.EndsWith("Scenes", StringComparison.Ordinal) && type is { IsAbstract: true, IsSealed: true }
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly)
           where method.GetParameters().Length == 0 && !method.IsSpecialName
           let name = type.Name[..^"Scenes".Length]
           orderby name, method.MetadataToken
           select new GalleryScene(name, method.Name, () => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null)),
    ];

    /// <summary>Returns the scenes whose names contain one of the texts, or all scenes if there are none.</summary>
    public static IEnumerable<GalleryScene> Matching(IReadOnlyCollection<string> texts) =>
        All.Where(scene => texts.Count == 0 || texts.Any(text => scene.FullName.Contains(text, StringComparison.OrdinalIgnoreCase)));

    /// <summary>Starts a game in an app and shows a scene. Its asynchronous parts run in the app's frame loop.</summary>
    public static SampleGame Open(EngineApp app, GalleryScene scene, string language, string steps = "", SampleExtras extras = SampleExtras.None)
    {
        app.Layouts.Types.Add(typeof(EntityTemplate).Assembly);
        app.Layouts.Types.Add(typeof(SceneCatalog).Assembly);
        var game = new SampleGame(app, language, extras: extras);
        // A scene fails if the game logs an error, or a warning about a missing text or state.
        game.Game.Log.Appenders += (logger, level, message) =>
        {
            if (level >= LogLevel.Error || (level == LogLevel.Warn && SilentMistakes.Contains(logger.Name)))
            {
                app.Log.Error($"{logger.Name}: {message}");
            }
        };
        game.Shown = app.Do(async () =>
        {
            try
            {
                await game.PlaceAdvert();
                object? shown = scene.Show();
                await game.PlaceAdvert();
                if (shown is Task task)
                {
                    await task;
                }

                await Touch.Play(steps);
            }
            catch (Exception e)
            {
                app.Log.Error($"{scene.FullName} failed", e);
            }
        });
        return game;
    }
}
