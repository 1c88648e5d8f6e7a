namespace Studio.Game;

/// <summary>The daily word game. The word game is not open yet.</summary>
public sealed class LetrixManager
{
    private static readonly Logger _log = Logger.For<LetrixManager>();

    public void Init() => _log.Info("The word game is not open yet");
}
