namespace Studio.Game;

/// <summary>Opens features one by one to a new player. Features do not open one by one yet.</summary>
public sealed class FtueUnlockingFeaturesManager
{
    private static readonly Logger _log = Logger.For<FtueUnlockingFeaturesManager>();

    public FtueUnlockingFeaturesManager() => _log.Info("Features do not open one by one yet");
}
