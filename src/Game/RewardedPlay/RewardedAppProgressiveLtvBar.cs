namespace Studio.Game;

public sealed partial class RewardedAppProgressiveLtvBar
{
    /// <summary>Stands for a length that is worked out when the bar before is full.</summary>
    private const int WorkedOut = -1;

    public bool HasFixedLength => TotalTurnsInBar != WorkedOut;

    /// <summary>The turns that fill it, while it is the player's bar.</summary>
    public int GetLength(Player player) => HasFixedLength ? TotalTurnsInBar : player.RewardedProgressiveLtvBarTotalRequiredTurns;

    /// <summary>The part of it that is full, while it is the player's bar. Only whole segments count.</summary>
    public float GetFill(Player player) => Math.Clamp(player.RewardedProgressiveLtvBarSegmentIndex * TurnsPerBarSegment / (float)Math.Max(GetLength(player), 1), 0, 1);

    /// <summary>It has been filled. Only the last bar stays so.</summary>
    public bool IsFull(Player player) => player.RewardedProgressiveLtvBarSegmentIndex is > 0 and var segments && segments * TurnsPerBarSegment >= GetLength(player);
}
