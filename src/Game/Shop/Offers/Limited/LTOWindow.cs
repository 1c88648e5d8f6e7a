namespace Studio.Game;

/// <summary>The days on which an offer may start, in universal time. An end that is missing leaves it open.</summary>
public readonly record struct LTOWindow(DateTime? Start, DateTime? End)
{
    public bool Contains(DateTime now) => !(Start > now) && !(End <= now);
}
