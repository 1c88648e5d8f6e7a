namespace Studio.Game;

/// <summary>Limits the number of automatic offers within a day of the first one.</summary>
public static class OfferPromptCount
{
    private const string Counter = "lg_sb_prompt";
    private const string Timer = "lg_sb_timer";

    private const int MostInARow = 3;

    /// <summary>True if another automatic offer may be shown today.</summary>
    public static bool CanAdd => GameState.Player.GetCounterValue(Counter) < MostInARow
        || (GameState.Player.TryGetTimerDateTime(Timer, out var first) && GameTime.Now - first >= TimeSpan.FromDays(1));

    public static void Add()
    {
        bool isSameDay = GameState.Player.TryGetTimerDateTime(Timer, out var first) && GameTime.Now - first < TimeSpan.FromDays(1);
        (isSameDay
            ? SetCounterCommand.Increment(Counter, 1).Enqueue()
            : (Task)PlayerCommand.EnqueueTogether([SetCounterCommand.Create(Counter, 1), SetTimerCommand.Create(Timer)])).WrapErrors();
    }
}
