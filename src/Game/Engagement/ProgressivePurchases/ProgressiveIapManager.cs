namespace Studio.Game;

/// <summary>Purchases that unlock one reward after the other. Progressive purchases are not offered yet.</summary>
public sealed class ProgressiveIapManager
{
    private static readonly Logger _log = Logger.For<ProgressiveIapManager>();

    public ProgressiveIapManager() => _log.Info("Progressive purchases are not offered yet");
}
