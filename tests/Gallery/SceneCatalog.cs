using System.Reflection;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>One screen, dialog or widget with sample data.</summary>
public sealed record GalleryScene(string Group, string Name, Func<object?> Show)
{
    public string FullName => $"{Group}.{Name}";
}

/// <summary>
/// Finds the scenes: every public static method without parameters of a class whose name ends in "Scenes". It opens what it
/// shows in the running game; one that goes on to touch it gives a task.
/// </summary>
public static class SceneCatalog
{
    /// <summary>Who warns of what nobody sees in a picture.</summary>
    private static readonly string[] SilentMistakes = [typeof(LocalizationManager).FullName!, typeof(StateSwitch).FullName!];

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

    /// <summary>The scenes whose name holds one of the texts; all when there is none.</summary>
    public static IEnumerable<GalleryScene> Matching(IReadOnlyCollection<string> texts) =>
        All.Where(scene => texts.Count == 0 || texts.Any(text => scene.FullName.Contains(text, StringComparison.OrdinalIgnoreCase)));

    /// <summary>Starts a game in an app and shows a scene there; what it begins runs in the app's frame loop.</summary>
    public static SampleGame Open(EngineApp app, GalleryScene scene, string language, string steps = "", SampleExtras extras = SampleExtras.None)
    {
        app.Layouts.Types.Add(typeof(EntityTemplate).Assembly);
        app.Layouts.Types.Add(typeof(SceneCatalog).Assembly);
        var game = new SampleGame(app, language, extras: extras);
        // What the game logs as an error fails the scene, too; also a text or a state that is not there.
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
