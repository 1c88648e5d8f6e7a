namespace Studio.Game;

/// <summary>The leagues.</summary>
public sealed class LeaguesFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureLeagues];

    /// <summary>The player may see the climb in another season.</summary>
    public override Task AtResolution(Match match, MatchEndSummary summary)
    {
        summary.Brought.LeagueSeason = ServiceLocator.Leagues.Service.CurrentSeason;
        return Task.CompletedTask;
    }

    public override void ScheduleLocalNotifications() => ServiceLocator.Leagues.ScheduleLocalNotifications();
}
