namespace Studio.Engine;

/// <summary>What a routine can yield besides null (one frame), another routine or enumerator, a tween and a task.</summary>
public sealed class Wait
{
    private Wait(double time) => Time = time;

    /// <summary>Continues after this frame has been drawn.</summary>
    public static Wait EndOfFrame { get; } = new(0);

    internal double Time { get; }

    /// <summary>Continues after this many seconds of animation time.</summary>
    public static Wait Seconds(double seconds) => new(seconds);
}
