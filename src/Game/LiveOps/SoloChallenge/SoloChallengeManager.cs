namespace Studio.Game;

/// <summary>The challenge that each player plays alone. The solo challenge does not run yet.</summary>
public sealed class SoloChallengeManager
{
    private static readonly Logger _log = Logger.For<SoloChallengeManager>();

    public SoloChallengeManager() => _log.Info("The solo challenge does not run yet");
}
