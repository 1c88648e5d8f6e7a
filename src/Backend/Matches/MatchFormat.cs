namespace Studio.Backend;

/// <summary>The authored rules for one kind of match, as far as the services follow them themselves.</summary>
/// <param name="ExpirySeconds">How long a player has for a turn.</param>
/// <param name="ExpiryNotifications">When the player is reminded of it, in seconds after the last move.</param>
/// <param name="AmongFriends">The same for those who play with each other because they want to, once both have played.</param>
internal sealed record MatchFormat(
    string FormatName, bool EnableExpiry, int ExpirySeconds, int WinningScore, int[]? ExpiryNotifications = null, bool DisableELO = false, TurnTime? AmongFriends = null);
