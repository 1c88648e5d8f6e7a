namespace Studio.Backend.Tests;

/// <summary>The services' clocks, which tests can change.</summary>
public sealed class TestTime : TimeProvider
{
    /// <summary>How much time has passed in the test, on both clocks.</summary>
    public TimeSpan Ahead { get; set; }

    /// <summary>By how much the time of day is wrong.</summary>
    public TimeSpan Wrong { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead + Wrong;

    public override long GetTimestamp() => base.GetTimestamp() + (long)(Ahead.TotalSeconds * TimestampFrequency);
}
