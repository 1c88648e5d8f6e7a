namespace Studio.Game;

/// <summary>The times used by <see cref="SessionManager"/>, in real seconds since the start of the app.</summary>
public sealed class SessionClock
{
    /// <summary>A time that is never reached.</summary>
    public const double Never = float.MaxValue;

    public double LastStartTime { get; set; } = Never;

    public double LastFlushTime { get; set; } = Never;

    public bool IsSuspended { get; set; } = true;
}
