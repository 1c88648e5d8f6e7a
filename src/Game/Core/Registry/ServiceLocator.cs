namespace Studio.Game;

/// <summary>
/// The current game's long-lived managers. Each area declares its slots in a partial file of its own. A slot that no one has
/// filled yet is null, although its type does not say so: code that may run that early checks.
/// </summary>
public static partial class ServiceLocator
{
    private static T Get<T>() where T : class => GameApp.Current.Services.Get<T>()!;

    private static void Set<T>(T service) where T : class => GameApp.Current.Services.Set(service);

    /// <summary>A rule manager that lives as long as the game and survives its restarts.</summary>
    private static T Own<T>() where T : class, new() => GameApp.Current.Services.Own<T>();
}
