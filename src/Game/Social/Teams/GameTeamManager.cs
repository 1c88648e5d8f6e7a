namespace Studio.Game;

/// <summary>The teams that players join. Teams are not open yet.</summary>
public sealed class GameTeamManager
{
    private static readonly Logger _log = Logger.For<GameTeamManager>();

    public void Init() => _log.Info("Teams are not open yet");
}
