namespace Studio.Game;

/// <summary>The chat of teams and opponents. The chat is not open yet.</summary>
public sealed class GameChatManager
{
    private static readonly Logger _log = Logger.For<GameChatManager>();

    public void Init() => _log.Info("The chat is not open yet");
}
