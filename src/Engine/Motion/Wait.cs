namespace Studio.Engine;

/// <summary>What a routine can yield beside null (a frame), another routine or enumerator, a tween and a task.</summary>
public sealed class Wait
{
    private Wait(double time) => Time = time;

    /// <summary>Goes on after this frame has been drawn.</summary>
    public static Wait EndOfFrame { get; } = new(0);

    internal double Time { get; }

    /// <summary>Goes on after that much of the animations' time.</summary>
    public static Wait Seconds(double seconds) => new(seconds);
}
