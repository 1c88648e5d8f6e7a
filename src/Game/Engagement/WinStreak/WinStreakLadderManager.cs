namespace Studio.Game;

/// <summary>The ladder of rewards for wins in a row. The win-streak ladder is not open yet.</summary>
public sealed class WinStreakLadderManager
{
    private static readonly Logger _log = Logger.For<WinStreakLadderManager>();

    public WinStreakLadderManager() => _log.Info("The win-streak ladder is not open yet");
}
