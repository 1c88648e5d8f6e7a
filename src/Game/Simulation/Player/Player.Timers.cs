namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>A timer's time in Unix seconds; 0 for one that was never set.</summary>
    public long GetTimer(string timerName) => ClientTimers.TryGetValue(timerName, out long seconds) ? seconds : 0;

    public bool TryGetTimerDateTime(string timerName, out DateTime timer)
    {
        bool isSet = ClientTimers.TryGetValue(timerName, out long seconds);
        timer = isSet ? DateTimeExtensions.FromUnixTime(seconds) : DateTime.MinValue;
        return isSet;
    }

    /// <summary>The seconds since a timer's time. For one that was never set they go back to 1970.</summary>
    public long GetTimeSinceTimer(string timerName) => (long)GameTime.Now.ToUnixTime() - GetTimer(timerName);
}
