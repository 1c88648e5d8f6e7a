using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// What was played on which device. Starting the game, looking around and settings are no play.
public sealed partial class Player
{
    private const int KnownDevices = 20;
    private const string PlaysFlag = "plays_";
    private bool _isPlayed;
    private bool _goesByItself;

    /// <summary>When something was played the last time; null when nobody knows.</summary>
    public DateTime? LastPlayedOn => Plays.LastOrDefault()?.LastOn?.ToDateTime();

    /// <summary>An older version of the game has played here, which doesn't count what was played.</summary>
    internal bool IsPlayedUncounted => Plays.Count == 0 && PlayerStats?.GamesPlayed > 0;

    /// <summary>Something has happened that the player would miss.</summary>
    internal void NotePlay() => _isPlayed |= !_goesByItself;

    /// <summary>Changes what any copy of this record changes by itself, as when it counts a match that is over or pays for a new level: nobody would miss it.</summary>
    /// <param name="change">It gives its commands at once.</param>
    internal T ChangeByItself<T>(Func<T> change)
    {
        bool goesByItself = _goesByItself;
        _goesByItself = true;
        try
        {
            return change();
        }
        finally
        {
            _goesByItself = goesByItself;
        }
    }

    /// <summary>Counts what was played since the last save.</summary>
    internal void CountPlays(string device, DateTime now)
    {
        if (Plays.Count == 0)
        {
            // From now on somebody counts.
            Plays.Add(new DevicePlays { Device = device, Count = FindPlays(device) });
        }

        if (_isPlayed)
        {
            _isPlayed = false;
            KeepPlays(new() { Device = device, Count = FindPlays(device) + 1, LastOn = Timestamp.FromDateTime(now) });
        }

        foreach (var plays in Plays)
        {
            Flags[PlaysFlag + plays.Device] = plays.Count;
        }
    }

    /// <summary>Another copy of this record knows of play that this one has never seen.</summary>
    internal bool LacksPlaysOf(Player other) => other.Plays.Any(theirs => theirs.Count > FindPlays(theirs.Device));

    /// <summary>This record goes on in place of another copy, whose plays are settled by that, and whose subscriptions go on here.</summary>
    public void Replace(Player other)
    {
        JoinPaidTime(other);
        var latest = Plays.LastOrDefault();
        foreach (var theirs in other.Plays.Where(theirs => theirs.Count > FindPlays(theirs.Device)).ToList())
        {
            KeepPlays(theirs.Clone());
        }

        if (latest is not null)
        {
            KeepPlays(Plays.First(mine => mine.Device == latest.Device));
        }
    }

    /// <summary>Older versions of the game drop the list, but keep the flags: so what they went on with is known, and nobody is asked for what they have.</summary>
    private int FindPlays(string device) => Plays.FirstOrDefault(plays => plays.Device == device)?.Count ?? GetFlag(PlaysFlag + device, 0);

    private void KeepPlays(DevicePlays latest)
    {
        if (Plays.FirstOrDefault(plays => plays.Device == latest.Device) is { } old)
        {
            Plays.Remove(old);
        }

        Plays.Add(latest);
        while (Plays.Count > KnownDevices)
        {
            Plays.RemoveAt(0);
        }
    }
}
