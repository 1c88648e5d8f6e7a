namespace Studio.Backend;

/// <summary>How long a player has for a turn, and when reminders come.</summary>
internal sealed record TurnTime(int ExpirySeconds, int[] ExpiryNotifications);
