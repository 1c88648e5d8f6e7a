namespace Studio.Game;

/// <summary>The play-offs. Play-offs do not run yet.</summary>
public sealed class PlayOffsManager
{
    private static readonly Logger _log = Logger.For<PlayOffsManager>();

    public PlayOffsManager() => _log.Info("Play-offs do not run yet");
}
