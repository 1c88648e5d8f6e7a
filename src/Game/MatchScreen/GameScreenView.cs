namespace Studio.Game;

/// <summary>The screen of a match. It has no layout yet, so the main scene doesn't list it.</summary>
public class GameScreenView : ScreenView
{
    private static readonly Logger _log = Logger.For<GameScreenView>();

    /// <summary>Opens the screen for a match.</summary>
    public static Task Show(string matchId, bool simulateLookingForOpponent)
    {
        _log.Info($"The match {matchId} is ready, but its screen is still to come");
        return Task.CompletedTask;
    }
}
