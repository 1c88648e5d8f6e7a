namespace Studio.Game;

/// <summary>Messages of the day. Messages of the day are not shown yet.</summary>
public sealed class MOTDManager
{
    private static readonly Logger _log = Logger.For<MOTDManager>();

    public void Init(string payload) => _log.Info("Messages of the day are not shown yet");

    public void OnPlayerLoaded()
    {
    }
}
