namespace Studio.Game;

/// <summary>The dictionary of the word games. The dictionary is not loaded yet.</summary>
public sealed class DAWGManager
{
    private static readonly Logger _log = Logger.For<DAWGManager>();

    public void Init() => _log.Info("The dictionary is not loaded yet");
}
