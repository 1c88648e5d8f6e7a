namespace Studio.Game;

/// <summary>
/// Reports each day on which the player opens the home screen to the attribution service, and every fifth of these days separately.
/// </summary>
public static class DailyLoginAttribution
{
    private const string Name = "daily_adjust_login";
    private const int Round = 5;

    /// <summary>Reports today, unless that was already done.</summary>
    public static void Tell()
    {
        int today = DailyChallengeManager.GetDailyChallengeIndex();
        if (GameState.Player.GetFlag(Name, -1) >= today)
        {
            return;
        }

        int days = GameState.Player.GetCounterValue(Name) + 1;
        PlayerCommand.EnqueueTogether(SetFlagCommand.Create(Name, today), SetCounterCommand.Create(Name, days)).WrapErrors();
        ServiceLocator.Adjust.LogEvent(AdjustManager.daily_login);
        if (days % Round == 0)
        {
            ServiceLocator.Adjust.LogEvent(AdjustManager.daily_login_5);
        }
    }
}
