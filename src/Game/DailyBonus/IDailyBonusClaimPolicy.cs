namespace Studio.Game;

/// <summary>Defines when a daily bonus can be claimed. All times are game time.</summary>
public interface IDailyBonusClaimPolicy
{
    /// <summary>Returns the start of the period that contains the current time.</summary>
    DateTime TodaysClaimDate(EntityTemplate template, Player player, DateTime currentTime);

    /// <summary>Returns when the next claim is possible.</summary>
    DateTime NextClaimDate(EntityTemplate template, Player player, DateTime currentTime);

    /// <summary>Returns the interval between notifications.</summary>
    int SecondsBetweenClaims(Player player);
}
