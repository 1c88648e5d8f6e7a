namespace Studio.Game;

/// <summary>Offers that end after a while. Limited offers are not made yet.</summary>
public sealed class LTOManager
{
    private static readonly Logger _log = Logger.For<LTOManager>();

    public void Init() => _log.Info("Limited offers are not made yet");
}
