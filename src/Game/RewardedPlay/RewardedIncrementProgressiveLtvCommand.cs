namespace Studio.Game;

/// <summary>Moves the bar of the rewarded offers on with each turn. The bar is still to come.</summary>
public sealed partial class RewardedIncrementProgressiveLtvCommand
{
    /// <summary>Fills the bar up to one turn before its end, for developers.</summary>
    public static void DEBUG_IncrementProgressiveLtvBarNearlyFull(Player player, DateTime time)
    {
    }
}
