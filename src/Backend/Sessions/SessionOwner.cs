namespace Studio.Backend;

/// <summary>Whom a session's tokens stand for. A player can be signed in on several devices; the latest to start counts in play.</summary>
public sealed record SessionOwner(long AccountId, long PlayerId, bool IsLatest);
