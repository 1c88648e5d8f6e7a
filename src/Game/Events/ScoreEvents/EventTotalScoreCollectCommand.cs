namespace Studio.Game;

/// <summary>Gives the player what the place in a total-score event has won, and settles the event.</summary>
public sealed partial class EventTotalScoreCollectCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="eventId">The event.</param>
    /// <param name="rank">The place, counted from 1; -1 for none.</param>
    public static PlayerCommand Create(long eventId, int rank) => new() { EventTotalScoreCollect = new() { EventId = eventId, Rank = rank } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        ScoreEventKind.TotalScore.Collect(player, player.EventTotalScoreStates, EventId, Rank, now);
}
