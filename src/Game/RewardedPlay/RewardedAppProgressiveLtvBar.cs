namespace Studio.Game;

public sealed partial class RewardedAppProgressiveLtvBar
{
    /// <summary>Stands for a length that is worked out when the bar before is full.</summary>
    private const int WorkedOut = -1;

    public bool HasFixedLength => TotalTurnsInBar != WorkedOut;

    /// <summary>The turns that fill it, while it is the player's bar.</summary>
    public int GetLength(Player player) => HasFixedLength ? TotalTurnsInBar : player.RewardedProgressiveLtvBarTotalRequiredTurns;

    /// <summary>The part of it that is full, while it is the player's bar. Only whole segments count.</summary>
    public float GetFill(Player player) => IsSettled(player) ? 1 : Math.Clamp(player.RewardedProgressiveLtvBarSegmentIndex * TurnsPerBarSegment / (float)Math.Max(GetLength(player), 1), 0, 1);

    /// <summary>It was filled, and its money is there or on its way. Only the last bar stays so. Its length may have changed since.</summary>
    public bool IsSettled(Player player) =>
        player.RewardedOffersCelebrated.ContainsKey((int)RewardedOfferId)
        || player.RewardedProgressiveQueuedEvents.Any(waiting => waiting.RewardedProgressiveLtvCompleted?.OfferCompleted == RewardedOfferId);

    /// <summary>The player's turns suffice for it.</summary>
    public bool IsFull(Player player) => player.RewardedProgressiveLtvBarSegmentIndex is > 0 and var segments && segments * TurnsPerBarSegment >= GetLength(player);
}
