namespace Studio.Backend.Tests;

/// <summary>The services' clocks, which tests set forward.</summary>
public sealed class TestTime : TimeProvider
{
    /// <summary>So much time has gone by.</summary>
    public TimeSpan Ahead { get; set; }

    /// <summary>Somebody has set the time of day forward by that.</summary>
    public TimeSpan Wrong { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead + Wrong;

    public override long GetTimestamp() => base.GetTimestamp() + (long)(Ahead.TotalSeconds * TimestampFrequency);
}
