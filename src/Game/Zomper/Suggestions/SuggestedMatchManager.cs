namespace Studio.Game;

/// <summary>Suggests opponents. Opponents are not suggested yet.</summary>
public sealed class SuggestedMatchManager
{
    private static readonly Logger _log = Logger.For<SuggestedMatchManager>();

    public SuggestedMatchManager() => _log.Info("Opponents are not suggested yet");
}
