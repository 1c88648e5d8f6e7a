namespace Studio.Game;

/// <summary>The events that the social service runs. Events of the social service are not followed yet.</summary>
public sealed class GameEventManager
{
    private static readonly Logger _log = Logger.For<GameEventManager>();

    /// <summary>The events that run now.</summary>
    public IReadOnlyList<EventInstance> GetActiveEvents() => [];

    public void Init() => _log.Info("Events of the social service are not followed yet");
}
