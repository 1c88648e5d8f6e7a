/*
 * Ties the shared logic of ScoreEventManager to high-score events by supplying their kind, the
 * player's states and the matching commands. The Create methods only build commands; the player's
 * record changes when a command runs.
 */
namespace Studio.Game;

/// <summary>Events in which the best match of each player counts.</summary>
public sealed class HighScoreEventManager() : ScoreEventManager(ScoreEventKind.HighScore)
{
    protected override EventActionType Action => EventActionType.HighScoreEvent;

    protected override StatsAction PlayCount => StatsAction.high_score_event_play;

    /// <summary>
    /// These are the keys of the map that GetState reads, so each id listed here has an entry
    /// there.
    /// </summary>
    protected override IEnumerable<long> EnteredEvents => GameState.Player.EventHighScoreStates.Keys;

    public override IScoreEventState? GetState(long eventId) => GameState.Player.EventHighScoreStates.GetValueOrDefault(eventId);

    public override PlayerCommand CreateBegin(long eventId, bool isRv) => EventHighScoreBeginCommand.Create(eventId, isRv);

    protected override PlayerCommand CreateFinish(long eventId, int score) => EventHighScoreFinishCommand.Create(eventId, score);

    protected override PlayerCommand CreateCollect(long eventId, int rank) => EventHighScoreCollectCommand.Create(eventId, rank);

    protected override PlayerCommand CreateCleanup(IEnumerable<long> eventIds) => EventHighScoreCleanupCommand.Create(eventIds);
}
