/*
 * Keeps the times at which the player asked for help and helped, grouped by type of help, so that
 * callers can count those since a given moment and compare the result with a limit. Parsing fills
 * the lists from the service's data, recording appends to the same lists, and counting only reads
 * them.
 */
namespace Studio.Game;

/// <summary>When the player has asked for help and helped others. Used to check the limits.</summary>
public sealed class TeamMemberRequestState
{
    private readonly Dictionary<string, TeamMemberRequestTypeState> _stateByType = [];

    public IReadOnlyDictionary<string, TeamMemberRequestTypeState> StateByType => _stateByType;

    public static TeamMemberRequestState Parse(Dictionary<string, object?> raw)
    {
        var state = new TeamMemberRequestState();
        foreach (var (type, value) in raw.SafeGetDict("Types") ?? [])
        {
            // A value that isn't a dictionary is skipped without failing the rest, and a missing
            // list becomes an empty one.
            if (value is Dictionary<string, object?> times)
            {
                state._stateByType[type] = new(times.SafeGetPidList("RecentSends") ?? [], times.SafeGetPidList("RecentClicks") ?? []);
            }
        }

        return state;
    }

    /// <param name="time">Unix time in seconds, like all times in this class.</param>
    public void RecordSend(string requestType, long time) => Get(requestType).RecentSends.Add(time);

    public void RecordClick(string requestType, long time) => Get(requestType).RecentClicks.Add(time);

    /// <summary>
    /// The bound is inclusive: with sends at 100, 160 and 200, counting since 160 gives 2. An
    /// unknown type gives 0 and adds no entry.
    /// </summary>
    public int CountSendsSince(string requestType, long time) =>
        _stateByType.GetValueOrDefault(requestType)?.RecentSends.Count(sent => sent >= time) ?? 0;

    public int CountClicksSince(string requestType, long time) =>
        _stateByType.GetValueOrDefault(requestType)?.RecentClicks.Count(clicked => clicked >= time) ?? 0;

    /// <summary>
    /// Stores the new entry as well as returning it, because otherwise the first time recorded for
    /// a type would be lost.
    /// </summary>
    private TeamMemberRequestTypeState Get(string requestType) =>
        _stateByType.TryGetValue(requestType, out var state) ? state : _stateByType[requestType] = new([], []);
}
