namespace Studio.Game;

/// <summary>The table of an event or a league, as the service last told.</summary>
public sealed class EventLeaderboard
{
    private const double SecondsFresh = 60;

    private static readonly Logger _log = Logger.For<EventLeaderboard>();

    private int _myPosition = -1;

    public long EventId { get; init; }

    /// <summary>The players in their order, the first place first.</summary>
    public List<EventLeaderboardMember> Members { get; } = [];

    /// <summary>The local player's line, if there is one.</summary>
    public EventLeaderboardMember? Me { get; private set; }

    /// <summary>How many points a member of the player's team needs to win with it; 0 where that doesn't matter.</summary>
    public long LeastPoints { get; set; }

    /// <summary>Something has happened that the table doesn't show yet.</summary>
    public bool IsDirty { get; private set; }

    /// <summary>When the table was loaded, by the device's clock.</summary>
    public DateTime LoadedOn { get; private set; }

    public TimeSpan TimeSinceLoaded => GameApp.Current.Clock.UtcNow - LoadedOn;

    public bool IsStale => TimeSinceLoaded.TotalSeconds > SecondsFresh;

    /// <summary>Fills the table with a service's lines; false when one of them is none.</summary>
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

    /// <summary>The player's place, counted from 0; -1 when it isn't known.</summary>
    public int GetMyPosition() => Me?.Rank ?? _myPosition;

    /// <summary>Takes over a place that the service tells beside the table.</summary>
    public void ParseMyPosition(long position) => _myPosition = position >= 0 ? (int)position : _myPosition;

    public void MarkDirty() => IsDirty = true;
}
