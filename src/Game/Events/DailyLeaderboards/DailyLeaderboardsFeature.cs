namespace Studio.Game;

/// <summary>The boards of the day and the week.</summary>
public sealed class DailyLeaderboardsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureDailyLeaderboards];

    public override void ScheduleLocalNotifications() => DailyLeaderboardManager.ScheduleLocalNotifications();
}
