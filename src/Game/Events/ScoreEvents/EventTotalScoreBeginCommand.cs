namespace Studio.Game;

/// <summary>Enters a total-score event and takes the entry fee.</summary>
public sealed partial class EventTotalScoreBeginCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="eventId">The event to enter.</param>
    /// <param name="isRv">True if the player has paid with a video.</param>
    public static PlayerCommand Create(long eventId, bool isRv) => new() { EventTotalScoreBegin = new() { EventId = eventId, IsRv = isRv } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        ScoreEventKind.TotalScore.Enter(player, player.EventTotalScoreStates, EventId, IsRv, now);
}
