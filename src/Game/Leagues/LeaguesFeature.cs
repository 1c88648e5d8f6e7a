namespace Studio.Game;

/// <summary>The leagues.</summary>
public sealed class LeaguesFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureLeagues];

    public override void ScheduleLocalNotifications() => ServiceLocator.Leagues.ScheduleLocalNotifications();
}
