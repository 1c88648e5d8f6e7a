namespace Studio.Game;

/// <summary>Schedules notifications about a daily bonus for players who are away.</summary>
public interface IDailyBonusClientImplementation
{
    void ScheduleNotifications(EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, DateTime currentTime);
}
