namespace Studio.Backend;

/// <summary>Something to reach in an app, for which the player gets coins.</summary>
/// <param name="GrantAmount">How many.</param>
/// <param name="Hidden">No game shows or completes it.</param>
/// <param name="DurationSeconds">The player has so long, once the offer was shown to them.</param>
internal sealed record RewardedOffer(long OfferId, int GrantAmount, bool Hidden, long DurationSeconds)
{
    /// <summary>The app's.</summary>
    public long AppId { get; init; }
}
