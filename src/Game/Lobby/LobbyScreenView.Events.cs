namespace Studio.Game;

// The dot on the tab of events, and the way back to it.
public sealed partial class LobbyScreenView
{
    private const int SecondsWithoutEventsDot = 86400;

    /// <summary>The dot tells of a free match. Who has just looked is left in peace for a day.</summary>
    private void ShowEventsDot()
    {
        bool isFree = ScoreEventManager.All.Any(events => events.HasFreePlay) || (RankingChallengeManager.IsActive && RankingChallengeManager.Entry == RankingEntry.Free)
            || ServiceLocator.PlayOffs is { IsUnlocked: true, IsFreeEntryAvailable: true }
            || ServiceLocator.DuelJourney.Phase is DuelJourneyPhase.Ready or DuelJourneyPhase.Won
            || (SoloChallengeManager.IsUnlocked && !SoloChallengeManager.IsCompletedToday);
        bool isDue = GameState.Player.ClientTimers.TryGetValue(EventsTabContent.EventsTabBadgeTimerFlag, out long seen) && GameTime.Now.ToUnixTime() - seen > SecondsWithoutEventsDot;
        EventsTabButton?.ShowBadge(isFree && isDue ? 1 : 0);
    }

    /// <summary>Whoever opens an event from its tab comes back there.</summary>
    private void RememberEvents()
    {
        if (EventsTabButton is { IsActive: true })
        {
            SetAutoOpenTab("events");
        }
    }
}
