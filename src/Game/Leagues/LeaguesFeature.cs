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

    /// <summary>The climb counts them, too.</summary>
    public override MatchEndNote? FindEndNote(MatchEndSummary summary) => summary.Brought.CupsOfThrows is > 0 and var cups
        ? new("icons/trophy", Loc.alize("league_cups_of_throws", "num", StringUtils.FormatNumber(cups)))
        : null;

    public override void ScheduleLocalNotifications() => ServiceLocator.Leagues.ScheduleLocalNotifications();
}
