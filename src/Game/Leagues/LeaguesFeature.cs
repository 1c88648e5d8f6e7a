namespace Studio.Game;

public sealed class LeaguesFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureLeagues];

    /// <summary>Stores the season of the match, because the player may see the match's end in a later one.</summary>
    public override Task AtResolution(Match match, MatchEndSummary summary)
    {
        summary.Brought.LeagueSeason = ServiceLocator.Leagues.Service.CurrentSeason;
        return Task.CompletedTask;
    }

    public override void ScheduleLocalNotifications() => ServiceLocator.Leagues.ScheduleLocalNotifications();
}
