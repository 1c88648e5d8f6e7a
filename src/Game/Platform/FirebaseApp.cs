namespace Studio.Game;

/// <summary>The backend platform of phones. This desktop version is always available and does nothing.</summary>
public sealed class FirebaseApp
{
    public const string Available = "Available";

    /// <summary>Returns <see cref="Available"/> if the platform can be used on this device, otherwise the reason why not.</summary>
    public static Task<string> CheckAndFixDependencies() => Task.FromResult(Available);
}
