namespace Studio.Game;

/// <summary>The back-end platform of phones. A desktop has none: it is always ready, and knows nothing.</summary>
public sealed class FirebaseApp
{
    public const string Available = "Available";

    /// <summary>Tells whether the platform can be used on this device; anything but <see cref="Available"/> says why not.</summary>
    public static Task<string> CheckAndFixDependencies() => Task.FromResult(Available);
}
