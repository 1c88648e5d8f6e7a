namespace Studio.Game;

/// <summary>Enters a high-score event and takes the entry fee.</summary>
public sealed partial class EventHighScoreBeginCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="eventId">The event to enter.</param>
    /// <param name="isRv">True if the player has paid with a video.</param>
    public static PlayerCommand Create(long eventId, bool isRv) => new() { EventHighScoreBegin = new() { EventId = eventId, IsRv = isRv } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        ScoreEventKind.HighScore.Enter(player, player.EventHighScoreStates, EventId, IsRv, now);
}
