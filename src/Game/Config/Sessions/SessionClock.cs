namespace Studio.Game;

/// <summary>The moments behind <see cref="SessionManager"/>, in real seconds since the app's start.</summary>
public sealed class SessionClock
{
    /// <summary>A moment that never comes, so that nothing is due.</summary>
    public const double Never = float.MaxValue;

    public double LastStartTime { get; set; } = Never;

    public double LastFlushTime { get; set; } = Never;

    public bool IsSuspended { get; set; } = true;
}
