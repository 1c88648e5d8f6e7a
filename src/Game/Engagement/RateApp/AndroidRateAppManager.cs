namespace Studio.Game;

/// <summary>Asks for a rating in the device's store. The game does not ask yet.</summary>
public sealed class AndroidRateAppManager : IRateAppManager
{
    private static readonly Logger _log = Logger.For<AndroidRateAppManager>();

    public AndroidRateAppManager() => _log.Info("The game does not ask for a rating yet");
}
