namespace Studio.Game;

/// <summary>What the service tells the player who must move.</summary>
/// <param name="Delay">Seconds after the last move.</param>
/// <param name="Final">Tells that the time is over.</param>
public sealed record ExpiryNotification(int Delay, string Copy, bool Final, string Title)
{
    public Dictionary<string, object?> ToJSONObject() => new() { ["Delay"] = Delay, ["Copy"] = Copy, ["Final"] = Final, ["Title"] = Title };
}
