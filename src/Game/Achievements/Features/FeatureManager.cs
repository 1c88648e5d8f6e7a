namespace Studio.Game;

/// <summary>Tells when a feature opens for the player. Newly opened features are not announced yet.</summary>
public sealed class FeatureManager
{
    private static readonly Logger _log = Logger.For<FeatureManager>();

    public void Init(Player player) => _log.Info("Newly opened features are not announced yet");
}
