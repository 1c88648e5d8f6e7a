namespace Studio.Game;

/// <summary>The pending rewards of a subscriber.</summary>
/// <param name="GrantCount">The number of pending reward periods, at least 1.</param>
/// <param name="Grants">The rewards of one period.</param>
public sealed record PendingSubscriberGrant(int GrantCount, List<Grant> Grants);
