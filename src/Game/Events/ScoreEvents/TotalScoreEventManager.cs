/*
 * Ties the shared score event logic to the total-score kind: the base class decides when to
 * finish, collect or clean up, and this class supplies the player's states and the commands.
 */
namespace Studio.Game;

/// <summary>Events in which all matches of each player count together.</summary>
public sealed class TotalScoreEventManager() : ScoreEventManager(ScoreEventKind.TotalScore)
{
    protected override EventActionType Action => EventActionType.TotalScoreEvent;

    protected override StatsAction PlayCount => StatsAction.total_score_event_play;

    /// <summary>
    /// The keys are event ids, which the base class checks for ended and forgotten events.
    /// </summary>
    protected override IEnumerable<long> EnteredEvents => GameState.Player.EventTotalScoreStates.Keys;

    public override IScoreEventState? GetState(long eventId) => GameState.Player.EventTotalScoreStates.GetValueOrDefault(eventId);

    public override PlayerCommand CreateBegin(long eventId, bool isRv) => EventTotalScoreBeginCommand.Create(eventId, isRv);

    protected override PlayerCommand CreateFinish(long eventId, int score) => EventTotalScoreFinishCommand.Create(eventId, score);

    /// <summary>
    /// The rank counts from 1, but is -1 if the place wins nothing.
    /// </summary>
    protected override PlayerCommand CreateCollect(long eventId, int rank) => EventTotalScoreCollectCommand.Create(eventId, rank);

    protected override PlayerCommand CreateCleanup(IEnumerable<long> eventIds) => EventTotalScoreCleanupCommand.Create(eventIds);
}
