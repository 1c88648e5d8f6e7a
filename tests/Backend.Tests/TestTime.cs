namespace Studio.Backend.Tests;

/// <summary>The services' clock, which tests set forward.</summary>
public sealed class TestTime : TimeProvider
{
    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
}
