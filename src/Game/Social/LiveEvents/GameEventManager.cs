namespace Studio.Game;

/// <summary>The events that the social service runs. Events of the social service are not followed yet.</summary>
public sealed class GameEventManager
{
    private static readonly Logger _log = Logger.For<GameEventManager>();

    public void Init() => _log.Info("Events of the social service are not followed yet");
}
