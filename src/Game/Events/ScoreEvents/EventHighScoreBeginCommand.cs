namespace Studio.Game;

/// <summary>Enters a high-score event, and pays for it.</summary>
public sealed partial class EventHighScoreBeginCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="eventId">The event.</param>
    /// <param name="isRv">A video has paid for it.</param>
    public static PlayerCommand Create(long eventId, bool isRv) => new() { EventHighScoreBegin = new() { EventId = eventId, IsRv = isRv } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        ScoreEventKind.HighScore.Enter(player, player.EventHighScoreStates, EventId, IsRv, now);
}
