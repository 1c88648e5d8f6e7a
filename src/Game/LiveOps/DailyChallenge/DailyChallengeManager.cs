namespace Studio.Game;

/// <summary>The challenge of the day. The daily challenge does not run yet.</summary>
public sealed class DailyChallengeManager
{
    private static readonly Logger _log = Logger.For<DailyChallengeManager>();

    public void Init() => _log.Info("The daily challenge does not run yet");
}
