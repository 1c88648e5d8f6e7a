namespace Studio.Backend;

/// <summary>The account and player behind a session's tokens. A player can be signed in on several devices; the latest to start counts in play.</summary>
/// <param name="IsLatest">The player has not started the game anywhere later.</param>
/// <param name="SessionId">Younger sessions have greater ones.</param>
public sealed record SessionOwner(long AccountId, long PlayerId, bool IsLatest, long SessionId);
