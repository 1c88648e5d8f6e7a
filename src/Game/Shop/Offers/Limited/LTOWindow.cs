namespace Studio.Game;

/// <summary>The time span in which an offer may start, in UTC. Null means no limit.</summary>
public readonly record struct LTOWindow(DateTime? Start, DateTime? End)
{
    public bool Contains(DateTime now) => !(Start > now) && !(End <= now);
}
