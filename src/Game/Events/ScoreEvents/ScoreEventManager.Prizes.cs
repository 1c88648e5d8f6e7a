namespace Studio.Game;

// Prizes and notifications of score events.
public abstract partial class ScoreEventManager
{
    /// <summary>Reminders are shown in the afternoon, when players have time.</summary>
    private const int HourToRemind = 17;

    private static readonly TimeSpan _lastCall = TimeSpan.FromMinutes(30);
    private static readonly TimeSpan _tooSoon = TimeSpan.FromMinutes(5);

    /// <summary>The prizes of events that have ended.</summary>
    public EventPrizes Prizes { get; }

    /// <summary>Returns the prize for a place, from 1, or null if there is none.</summary>
    public BaseEventReward? FindReward(int rank) => Tuning.Rewards.FirstOrDefault(reward => reward.Covers(rank)) is { Grants.Count: > 0 } reward ? reward : null;

    public EventBoard? FindBoard() => (Active ?? Last) is { } timed ? new(timed, place => EventRewardTier.Of(FindReward(place + 1))) : null;

    /// <summary>Schedules reminders for the start of each event, and for the end of those that the player has entered.</summary>
    public void ScheduleLocalNotifications()
    {
        if (!IsFeatureUnlocked || Events is not { } events)
        {
            return;
        }

        foreach (var timed in events.GetActiveEvents().Concat(events.GetUpcomingEvents()).Where(IsMine))
        {
            if (GetState(timed.UniqueId) is null)
            {
                if (LocalNotifManager.TryGetDesiredNotifTime(HourToRemind, timed.HasStarted ? GameTime.Now : timed.StartsOn, timed.EndsOn, out var time))
                {
                    Remind(time, "starting");
                }
            }
            else if (LocalNotifManager.FindDaytime(timed.EndsOn - _lastCall, isBefore: true) is var last && last > GameTime.Now + _tooSoon)
            {
                Remind(last, "ending");
            }
        }
    }

    private void Remind(DateTime time, string what) => ServiceLocator.LocalNotifs.ScheduleLocalNotificationSeconds(
        (int)(time - GameTime.Now).TotalSeconds, Loc.alize(LocalizationSheet.Notifications, $"event_{Kind.Name}_{what}"), isLastCall: what == "ending");

    private IEnumerable<EventInstance> FindEnded() => ServiceLocator.Events.FindEnded(EnteredEvents);

    /// <summary>Returns the player's prize. The place is only known once the services have counted all points.</summary>
    private async Task<EventPrize?> Settle(EventInstance timed)
    {
        if (await Events!.Service.BeginClaimEvent(timed.UniqueId) is not { Successful: true } reply)
        {
            return null;
        }

        int place = reply.Rank + 1;
        var reward = FindReward(place);
        return new()
        {
            Event = timed,
            Collect = async () => (await CreateCollect(timed.UniqueId, reward is null ? -1 : place).Enqueue()).Given,
            Shown = reward is null ? null : new() { EventId = timed.UniqueId, EventType = Kind.Name, EventName = Kind.DisplayName, EventIcon = Kind.Icon, Chest = reward.ChestType, Rank = place },
        };
    }
}
