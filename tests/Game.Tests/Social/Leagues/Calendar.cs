namespace Studio.Game.Tests;

/// <summary>A clock for services that can be set ahead.</summary>
internal sealed class Calendar : TimeProvider
{
    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
}
