namespace Studio.Game;

/// <summary>The clock of services that run inside a developer's game: it goes along with the time tool.</summary>
/// <param name="machine">What it is set by; null for the machine's own clock.</param>
public sealed class ServiceClock(TimeProvider? machine = null) : TimeProvider
{
    public TimeProvider Machine { get; } = machine ?? System;

    public TimeSpan Offset { get; set; }

    public override long TimestampFrequency => Machine.TimestampFrequency;

    public override DateTimeOffset GetUtcNow() => Machine.GetUtcNow() + Offset;

    /// <summary>Goes along: otherwise the services would take the day for a wrong one.</summary>
    public override long GetTimestamp() => Machine.GetTimestamp() + (long)(Offset.TotalSeconds * TimestampFrequency);
}
