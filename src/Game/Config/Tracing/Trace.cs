namespace Studio.Game;

/// <summary>The time line of the player's session. So far its entries go to the log only.</summary>
public static class Trace
{
    private static readonly Logger _log = Logger.For(typeof(Trace));

    public static void Log(string message) => _log.Debug(message);

    public static void ErrorLog(string message) => _log.Debug(message);
}
