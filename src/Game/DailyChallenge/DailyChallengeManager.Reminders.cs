namespace Studio.Game;

// Notifications about the challenge for players who are away.
public sealed partial class DailyChallengeManager
{
    private const int DaysWithReminders = 9;
    private const int HoursToLastCall = 9;

    /// <summary>
    /// Schedules a notification for each of the next nine days, with varying texts. Players with a streak get a second one on the first day.
    /// </summary>
    public static void ScheduleLocalNotifications()
    {
        if (!IsFeatureUnlocked)
        {
            return;
        }

        var random = GameApp.Current.Random;
        var state = GameState.Player.DailyChallengeState;
        var time = GameTime.NowLocal.Date.AddHours(Tuning.LocalNotifHour).AddMinutes(random.Next(-20, 31));
        if (state?.LastDayIndex == GetDailyChallengeIndex() || GameTime.NowLocal > time)
        {
            time = time.AddDays(1);
        }

        int first = random.Next(5);
        for (int i = 0; i < DaysWithReminders; i++)
        {
            var texts = Tuning.LocalNotifNoStreak;
            Schedule(GameTime.ToUtc(time.AddDays(i)), texts[(first + i) % texts.Count]);
        }

        if (state?.Streak > 0)
        {
            Schedule(GameTime.ToUtc(time).AddHours(HoursToLastCall), Tuning.LocalNotifHasStreak, isLastCall: true);
        }
    }

    private static void Schedule(DateTime time, LocalizationKey text, bool isLastCall = false) =>
        ServiceLocator.LocalNotifs.ScheduleLocalNotification(time, Loc.alize(text.Sheet, text.Key), isUrgent: isLastCall, isLastCall: isLastCall);
}
