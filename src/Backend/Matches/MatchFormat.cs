namespace Studio.Backend;

/// <summary>The authored rules for one kind of match, as far as the services follow them themselves.</summary>
internal sealed record MatchFormat(string FormatName, bool EnableExpiry, int ExpirySeconds, int WinningScore, int[]? ExpiryNotifications = null, bool DisableELO = false);
