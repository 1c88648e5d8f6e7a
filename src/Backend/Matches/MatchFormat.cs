namespace Studio.Backend;

/// <summary>The authored rules of a match format that the services need themselves.</summary>
/// <param name="ExpirySeconds">The time for a turn.</param>
/// <param name="ExpiryNotifications">When the player is reminded, in seconds after the last move.</param>
/// <param name="AmongFriends">The times for matches between players who have challenged each other, once both have played.</param>
internal sealed record MatchFormat(
    string FormatName, bool EnableExpiry, int ExpirySeconds, int WinningScore, int[]? ExpiryNotifications = null, bool DisableELO = false, TurnTime? AmongFriends = null);
