namespace Studio.Game;

/// <summary>The temple to dig in. The temple is not open yet.</summary>
public sealed class TempleManager
{
    private static readonly Logger _log = Logger.For<TempleManager>();

    public TempleManager() => _log.Info("The temple is not open yet");
}
