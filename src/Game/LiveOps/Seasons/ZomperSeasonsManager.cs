namespace Studio.Game;

/// <summary>The seasons of the game. Seasons do not run yet.</summary>
public sealed class ZomperSeasonsManager
{
    private static readonly Logger _log = Logger.For<ZomperSeasonsManager>();

    public ZomperSeasonsManager() => _log.Info("Seasons do not run yet");
}
