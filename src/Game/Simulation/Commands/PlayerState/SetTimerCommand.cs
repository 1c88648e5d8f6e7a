namespace Studio.Game;

/// <summary>Sets a named timer of the player, which is a time in Unix seconds.</summary>
public sealed partial class SetTimerCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<SetTimerCommand>();

    /// <summary>Sets the timer to the current game time.</summary>
    public static PlayerCommand Create(string timerName) => Create(timerName, ServiceLocator.Time.GameTime);

    public static PlayerCommand Create(string timerName, DateTime time) => Create(timerName, (long)DateTimeExtensions.ToUnixTime(time));

    public static PlayerCommand Create(string timerName, long value) =>
        new() { SetTimer = new() { TimerName = timerName, TimerValue = value } };

    /// <summary>Sets a timer from within another command.</summary>
    public static void SetTimeInternalLogic(Player player, string timerName, long value) => player.ClientTimers[timerName] = value;

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Processing set timer command {TimerName} {TimerValue}");
        SetTimeInternalLogic(player, TimerName, TimerValue);
        return PlayerCommandResult.OK();
    }
}
