namespace Studio.Game;

/// <summary>When a daily bonus can be claimed. All times are game time.</summary>
public interface IDailyBonusClaimPolicy
{
    /// <summary>When the period began that the given time lies in.</summary>
    DateTime TodaysClaimDate(EntityTemplate template, Player player, DateTime currentTime);

    /// <summary>When the next claim opens.</summary>
    DateTime NextClaimDate(EntityTemplate template, Player player, DateTime currentTime);

    /// <summary>How far reminders lie apart.</summary>
    int SecondsBetweenClaims(Player player);
}
