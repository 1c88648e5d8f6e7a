namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>Returns the time of a timer in Unix seconds, or 0 if it was never set.</summary>
    public long GetTimer(string timerName) => ClientTimers.TryGetValue(timerName, out long seconds) ? seconds : 0;

    public bool TryGetTimerDateTime(string timerName, out DateTime timer)
    {
        bool isSet = ClientTimers.TryGetValue(timerName, out long seconds);
        timer = isSet ? DateTimeExtensions.FromUnixTime(seconds) : DateTime.MinValue;
        return isSet;
    }

    /// <summary>Returns the seconds since the time of a timer. If it was never set, returns the seconds since 1970.</summary>
    public long GetTimeSinceTimer(string timerName) => (long)GameTime.Now.ToUnixTime() - GetTimer(timerName);
}
