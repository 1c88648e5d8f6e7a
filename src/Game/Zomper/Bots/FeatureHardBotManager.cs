namespace Studio.Game;

/// <summary>Sends the player a hard opponent now and then. Hard opponents do not come yet.</summary>
public sealed class FeatureHardBotManager
{
    private static readonly Logger _log = Logger.For<FeatureHardBotManager>();

    public void Init() => _log.Info("Hard opponents do not come yet");
}
