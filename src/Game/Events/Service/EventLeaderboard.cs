namespace Studio.Game;

/// <summary>The leaderboard of an event or a league, as last loaded from the service.</summary>
public sealed class EventLeaderboard
{
    private const double SecondsFresh = 60;

    private static readonly Logger _log = Logger.For<EventLeaderboard>();

    private int _myPosition = -1;

    public long EventId { get; init; }

    /// <summary>The players, first place first.</summary>
    public List<EventLeaderboardMember> Members { get; } = [];

    /// <summary>The current player's entry, if there is one.</summary>
    public EventLeaderboardMember? Me { get; private set; }

    /// <summary>The points that a team member needs to share the team's prize. 0 if there is no minimum.</summary>
    public long LeastPoints { get; set; }

    /// <summary>True if something has happened that isn't included yet.</summary>
    public bool IsDirty { get; private set; }

    /// <summary>When the leaderboard was loaded, by the device's clock.</summary>
    public DateTime LoadedOn { get; private set; }

    public TimeSpan TimeSinceLoaded => GameApp.Current.Clock.UtcNow - LoadedOn;

    public bool IsStale => TimeSinceLoaded.TotalSeconds > SecondsFresh;

    /// <summary>Reads the entries from the service. Returns false if some of them aren't JSON objects.</summary>
    public bool Parse(List<object?> scores, ILeaderboardContainer container)
    {
        Members.Clear();
        Me = null;
        IsDirty = false;
        LoadedOn = GameApp.Current.Clock.UtcNow;
        bool isWhole = true;
        for (int i = 0; i < scores.Count; i++)
        {
            if (scores[i] is not Dictionary<string, object?> raw)
            {
                _log.Error($"Member was not a dictionary at line {i}");
                isWhole = false;
            }
            else if (EventLeaderboardMember.Parse(raw, i) is not { } member)
            {
                _log.Error($"Failed to parse event leader board member at line {i}");
            }
            else
            {
                Members.Add(member);
                Me = member.PlayerId == container.PlayerId ? member : Me;
            }
        }

        return isWhole;
    }

    /// <summary>Returns the player's place, from 0, or -1 if it isn't known.</summary>
    public int GetMyPosition() => Me?.Rank ?? _myPosition;

    /// <summary>Sets the player's place that the service sends separately from the entries.</summary>
    public void ParseMyPosition(long position) => _myPosition = position >= 0 ? (int)position : _myPosition;

    public void MarkDirty() => IsDirty = true;
}
