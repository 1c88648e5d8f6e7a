/*
 * Carries the event and score of a match in a player command; running it applies the Finish rule
 * of ScoreEventKind.TotalScore to the player.
 */
namespace Studio.Game;

/// <summary>Finishes a match of a total-score event.</summary>
public sealed partial class EventTotalScoreFinishCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(long eventId, int score) => new() { EventTotalScoreFinish = new() { EventId = eventId, Score = score } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        ScoreEventKind.TotalScore.Finish(player);
        return PlayerCommandResult.OK();
    }
}
