namespace Studio.Backend;

/// <summary>
/// The account and player to whom a session belongs. A player can be signed in on several devices, but only the one on which the game was started
/// last can play.
/// </summary>
/// <param name="IsLatest">True if the player hasn't started the game anywhere else since.</param>
/// <param name="SessionId">The id of the session. Newer sessions have higher ids.</param>
public sealed record SessionOwner(long AccountId, long PlayerId, bool IsLatest, long SessionId);
