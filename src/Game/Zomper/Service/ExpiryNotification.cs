namespace Studio.Game;

/// <summary>A notification that the service sends to the player whose turn it is.</summary>
/// <param name="Delay">Seconds after the last move.</param>
/// <param name="Final">True for the notification that the match has expired.</param>
public sealed record ExpiryNotification(int Delay, string Copy, bool Final, string Title)
{
    public Dictionary<string, object?> ToJSONObject() => new() { ["Delay"] = Delay, ["Copy"] = Copy, ["Final"] = Final, ["Title"] = Title };
}
