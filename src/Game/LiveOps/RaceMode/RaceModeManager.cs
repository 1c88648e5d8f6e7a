namespace Studio.Game;

/// <summary>The race against other players. Races do not run yet.</summary>
public sealed class RaceModeManager
{
    private static readonly Logger _log = Logger.For<RaceModeManager>();

    public RaceModeManager() => _log.Info("Races do not run yet");
}
