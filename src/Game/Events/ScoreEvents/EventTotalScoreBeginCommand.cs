namespace Studio.Game;

/// <summary>Enters a total-score event, and pays for it.</summary>
public sealed partial class EventTotalScoreBeginCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="eventId">The event.</param>
    /// <param name="isRv">A video has paid for it.</param>
    public static PlayerCommand Create(long eventId, bool isRv) => new() { EventTotalScoreBegin = new() { EventId = eventId, IsRv = isRv } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        ScoreEventKind.TotalScore.Enter(player, player.EventTotalScoreStates, EventId, IsRv, now);
}
