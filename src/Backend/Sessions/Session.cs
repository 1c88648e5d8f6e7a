namespace Studio.Backend;

/// <summary>The two tokens that identify a player: one for the game account, one for the user account.</summary>
public sealed record Session(string GameToken, string UserToken, DateTimeOffset ExpiresOn);
