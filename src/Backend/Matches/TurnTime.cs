namespace Studio.Backend;

/// <summary>How long a player has for a turn, and when reminders come.</summary>
internal sealed record TurnTime(int ExpirySeconds, int[] ExpiryNotifications)
{
    /// <summary>For whoever was found. Who has just left the table is called back at once.</summary>
    public static TurnTime OfFirstTurn { get; } = new(600, [20, 300]);
}
