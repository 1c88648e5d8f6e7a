/*
 * Carries the event and score of a match in a player command; running it applies the Finish rule
 * of ScoreEventKind.HighScore to the player.
 */
namespace Studio.Game;

/// <summary>Finishes a match of a high-score event.</summary>
public sealed partial class EventHighScoreFinishCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(long eventId, int score) => new() { EventHighScoreFinish = new() { EventId = eventId, Score = score } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        ScoreEventKind.HighScore.Finish(player);
        return PlayerCommandResult.OK();
    }
}
