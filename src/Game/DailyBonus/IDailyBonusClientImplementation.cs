namespace Studio.Game;

/// <summary>Reminds a player who is away of a daily bonus.</summary>
public interface IDailyBonusClientImplementation
{
    void ScheduleNotifications(EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, DateTime currentTime);
}
