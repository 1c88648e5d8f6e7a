using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// What was played on which device. Starting the game, looking around and settings are no play.
public sealed partial class Player
{
    private const int KnownDevices = 20;
    private bool _isPlayed;
    private bool _goesByItself;

    /// <summary>When something was played the last time; null when nobody knows.</summary>
    public DateTime? LastPlayedOn => Plays.LastOrDefault()?.LastOn?.ToDateTime();

    /// <summary>An older version of the game has played here, which doesn't count what was played.</summary>
    internal bool IsPlayedUncounted => Plays.Count == 0 && PlayerStats?.GamesPlayed > 0;

    /// <summary>Something has happened that the player would miss.</summary>
    internal void NotePlay() => _isPlayed |= !_goesByItself;

    /// <summary>Changes what any copy of this record changes by itself, as when it counts a match that is over: nobody would miss it.</summary>
    /// <param name="change">It gives its commands at once.</param>
    internal Task ChangeByItself(Func<Task> change)
    {
        _goesByItself = true;
        try
        {
            return change();
        }
        finally
        {
            _goesByItself = false;
        }
    }

    /// <summary>Counts what was played since the last save.</summary>
    internal void CountPlays(string device, DateTime now)
    {
        if (Plays.Count == 0)
        {
            // From now on somebody counts.
            Plays.Add(new DevicePlays { Device = device });
        }

        if (!_isPlayed)
        {
            return;
        }

        _isPlayed = false;
        int count = FindPlays(device);
        KeepPlays(new() { Device = device, Count = count + 1, LastOn = Timestamp.FromDateTime(now) });
    }

    /// <summary>Another copy of this record knows of play that this one has never seen.</summary>
    internal bool LacksPlaysOf(Player other) => other.Plays.Any(theirs => theirs.Count > FindPlays(theirs.Device));

    /// <summary>This record goes on in place of another copy, whose plays are settled by that.</summary>
    internal void Replace(Player other)
    {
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

    private int FindPlays(string device) => Plays.FirstOrDefault(plays => plays.Device == device)?.Count ?? 0;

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
