/*
 * Logs once on creation and accepts the result of a match without storing it, returning an already
 * completed task.
 */
namespace Studio.Game;

/// <summary>The play-offs. Play-offs do not run yet.</summary>
public sealed class PlayOffsManager
{
    private static readonly Logger _log = Logger.For<PlayOffsManager>();

    public PlayOffsManager() => _log.Info("Play-offs do not run yet");

    public Task HandleMatchComplete(bool playerWon, bool draw, int playerScore, int opponentScore) => Task.CompletedTask;
}
