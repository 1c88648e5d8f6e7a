namespace Studio.Game;

/// <summary>Grants the player's prize in a total-score event, and settles the event.</summary>
public sealed partial class EventTotalScoreCollectCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="eventId">The event that has ended.</param>
    /// <param name="rank">The player's place, from 1. -1 if there is none.</param>
    public static PlayerCommand Create(long eventId, int rank) => new() { EventTotalScoreCollect = new() { EventId = eventId, Rank = rank } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        ScoreEventKind.TotalScore.Collect(player, player.EventTotalScoreStates, EventId, Rank, now);
}
