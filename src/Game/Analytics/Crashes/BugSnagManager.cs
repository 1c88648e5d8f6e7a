namespace Studio.Game;

/// <summary>Reports crashes to the outside service. Crashes are reported to no service.</summary>
public sealed class BugSnagManager
{
    private static readonly Logger _log = Logger.For<BugSnagManager>();

    /// <summary>Leaves a mark that a report of a later crash shows.</summary>
    public void LogBreadCrumb(string message)
    {
    }

    public void Init() => _log.Info("Crashes are reported to no service");
}
