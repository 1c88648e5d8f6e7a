namespace Studio.Game;

/// <summary>Reports crashes to the outside service. Crashes are reported to no service.</summary>
public sealed class BugSnagManager
{
    private static readonly Logger _log = Logger.For<BugSnagManager>();

    public void Init() => _log.Info("Crashes are reported to no service");
}
