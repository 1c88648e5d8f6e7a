namespace Studio.Backend;

/// <summary>The tokens by which the services know a player: one of the game account, one of the user account.</summary>
public sealed record Session(string GameToken, string UserToken, DateTimeOffset ExpiresOn);
