/*
 * Plans local notifications for the seasons that are open to the player and start within the
 * look-ahead window. Each text goes through Plan, which drops moments that have passed and moves
 * the others to daytime.
 */
namespace Studio.Game;

// Notifications about seasons for players who are away.
public sealed partial class SeasonalAchievementsManager
{
    /// <summary>
    /// Seasons yields repeating seasons for next year too, and this limit leaves out those still
    /// far off.
    /// </summary>
    private static readonly TimeSpan _farAhead = TimeSpan.FromDays(60);

    /// <summary>Schedules notifications for a season's start, shortly before its end, and for its end.</summary>
    public void ScheduleLocalNotifications()
    {
        var now = GameTime.Now;
        if (!IsUnlocked)
        {
            return;
        }

        foreach (var season in Seasons.Where(season => !season.IsOver(now) && season.StartTimeUtc <= now + _farAhead && season.IsOpen(now)))
        {
            var texts = season.SeasonalComponent;
            Plan(season.StartTimeUtc, texts.StartNotif, LocalNotifManager.StatsNew);
            // With all rewards claimed there is nothing left to hurry for, so the near-end and end
            // notices are skipped.
            if (season.IsPlayers && season.Progress.IsComplete)
            {
                continue;
            }

            foreach (var notice in texts.NearEndNotifs)
            {
                // With SecondsBeforeEnd at 86400, the notice aims at one day before the end, then
                // at daytime before that.
                Plan(LocalNotifManager.FindDaytime(season.EndTimeUtc.AddSeconds(-notice.SecondsBeforeEnd), isBefore: true), notice.NotifLoc, LocalNotifManager.StatsEnding);
            }

            Plan(season.EndTimeUtc, texts.EndNotif, LocalNotifManager.StatsEnded);
        }

        void Plan(DateTime time, LocalizationKey? text, string kind)
        {
            // Compares the time as given, before Plan's own shift to daytime.
            if (time > now && text is not null)
            {
                ServiceLocator.LocalNotifs.ScheduleLocalNotificationSeconds(
                    (int)(LocalNotifManager.FindDaytime(time) - now).TotalSeconds, Loc.alize(text), statsId: LocalNotifManager.StatsSeasonalAchievements, statsAdditional: kind, isLastCall: kind == LocalNotifManager.StatsEnding);
            }
        }
    }
}
