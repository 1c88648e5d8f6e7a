namespace Studio.Game;

public sealed partial class RegeneratingResourceManager
{
    /// <summary>
    /// Returns when the resource will be full. The result can be up to one period too late, because the current period is counted in full.
    /// </summary>
    public DateTime GetResourceReachesMaxTime(EntityTemplate resourceEt)
    {
        var player = GameState.Player;
        var now = GameTime.Now;
        int missing = player.GetRegeneratingResourceMaxValue(resourceEt) - player.GetResourceValue(resourceEt, now, includeExpiring: true);
        if (missing < 1)
        {
            return now;
        }

        int portion = GetRegenerateAmount(resourceEt.EntityTemplateId);
        long periods = ((long)missing + portion - 1) / portion;
        return now.AddSeconds(periods * resourceEt.Components.Resource.RegenerateResourceSeconds);
    }

    /// <summary>Schedules a notification for when a resource is full again.</summary>
    public void ScheduleLocalNotifications()
    {
        var player = GameState.Player;
        var now = GameTime.Now;
        foreach (var et in _regeneratingResources)
        {
            var settings = et.Components.Resource.RegenerateResourceReachedMaxNotification;
            if (settings is null
                || !ServiceLocator.Requirements.CheckRequirements(settings.Requirements, player, now)
                || player.HasRegenerated(et, now)
                || settings.Notifications.Count == 0)
            {
                continue;
            }

            var text = settings.Notifications[new Random(now.Millisecond).Next(settings.Notifications.Count)];
            ServiceLocator.LocalNotifs.ScheduleLocalNotification(
                GetResourceReachesMaxTime(et), Loc.alize(text.Body), Loc.alize(text.Title));
        }
    }
}
