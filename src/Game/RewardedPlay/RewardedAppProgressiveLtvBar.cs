namespace Studio.Game;

public sealed partial class RewardedAppProgressiveLtvBar
{
    /// <summary>The value of <see cref="TotalTurnsInBar"/> for bars whose length is calculated when the previous bar is full.</summary>
    private const int WorkedOut = -1;

    public bool HasFixedLength => TotalTurnsInBar != WorkedOut;

    /// <summary>Returns the number of turns that fill this bar. Only valid while it is the player's current bar.</summary>
    public int GetLength(Player player) => HasFixedLength ? TotalTurnsInBar : player.RewardedProgressiveLtvBarTotalRequiredTurns;

    /// <summary>
    /// Returns how full this bar is, from 0 to 1, counting only complete segments. Only valid while it is the player's current bar.
    /// </summary>
    public float GetFill(Player player) => IsSettled(player) ? 1 : Math.Clamp(player.RewardedProgressiveLtvBarSegmentIndex * TurnsPerBarSegment / (float)Math.Max(GetLength(player), 1), 0, 1);

    /// <summary>
    /// Returns true if this bar was filled and its reward has been paid or is pending. Applies only to the last bar, since the others are replaced by
    /// the next one. Doesn't check the length, because it may have changed since.
    /// </summary>
    public bool IsSettled(Player player) =>
        player.RewardedOffersCelebrated.ContainsKey((int)RewardedOfferId)
        || player.RewardedProgressiveQueuedEvents.Any(waiting => waiting.RewardedProgressiveLtvCompleted?.OfferCompleted == RewardedOfferId);

    /// <summary>Returns true if the player has played enough turns to fill this bar.</summary>
    public bool IsFull(Player player) => player.RewardedProgressiveLtvBarSegmentIndex is > 0 and var segments && segments * TurnsPerBarSegment >= GetLength(player);
}
