namespace Studio.Game;

/// <summary>The events that go on beside all else that is played. Their matches also score on the boards of the day and the week.</summary>
internal sealed class WeekEventsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureEventManager];

    public override async Task AtResolution(Match match, MatchEndSummary summary)
    {
        var stand = WeekEventManager.FindStand();
        await ServiceLocator.Events.CountMatch(match, summary);
        ServiceLocator.DailyLeaderboardManager.NoteGain(summary);
        if (stand is not null)
        {
            WeekEventManager.NoteGain(stand);
            summary.Brought.EventStands.Add(stand);
        }
    }

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.WeekEvents];
}
