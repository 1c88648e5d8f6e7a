namespace Studio.Backend;

/// <summary>The time for a turn, and when players are reminded.</summary>
internal sealed record TurnTime(int ExpirySeconds, int[] ExpiryNotifications)
{
    /// <summary>The times for the first turn against a random opponent. Players who have just left the table are reminded soon.</summary>
    public static TurnTime OfFirstTurn { get; } = new(600, [20, 300]);
}
