namespace Studio.Game;

/// <summary>The clock of services that run inside a developer's game. It follows the time tool.</summary>
/// <param name="machine">The underlying clock. Null for the system clock.</param>
public sealed class ServiceClock(TimeProvider? machine = null) : TimeProvider
{
    public TimeProvider Machine { get; } = machine ?? System;

    public TimeSpan Offset { get; set; }

    public override long TimestampFrequency => Machine.TimestampFrequency;

    public override DateTimeOffset GetUtcNow() => Machine.GetUtcNow() + Offset;

    /// <summary>Must also follow the offset. Otherwise the services would consider the date wrong.</summary>
    public override long GetTimestamp() => Machine.GetTimestamp() + (long)(Offset.TotalSeconds * TimestampFrequency);
}
