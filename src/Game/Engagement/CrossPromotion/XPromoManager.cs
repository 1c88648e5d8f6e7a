namespace Studio.Game;

/// <summary>Recommends other games. Other games are not recommended yet.</summary>
public sealed class XPromoManager
{
    private static readonly Logger _log = Logger.For<XPromoManager>();

    public void Init(string payload) => _log.Info("Other games are not recommended yet");

    public void OnPlayerLoaded()
    {
    }
}
