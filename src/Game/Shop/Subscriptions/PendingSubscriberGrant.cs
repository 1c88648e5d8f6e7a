namespace Studio.Game;

/// <summary>The subscriber's rewards that are due.</summary>
/// <param name="GrantCount">How many periods are due, at least 1.</param>
/// <param name="Grants">What one period gives.</param>
public sealed record PendingSubscriberGrant(int GrantCount, List<Grant> Grants);
