namespace Studio.Game;

/// <summary>Events that a team plays together. Team events do not run yet.</summary>
public sealed class TeamEventManager
{
    private static readonly Logger _log = Logger.For<TeamEventManager>();

    public void Init() => _log.Info("Team events do not run yet");
}
