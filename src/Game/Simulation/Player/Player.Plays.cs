using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// Tracks on which devices the player has made progress. Starting the game, browsing and changing settings don't count.
public sealed partial class Player
{
    private const int KnownDevices = 20;
    private const string PlaysFlag = "plays_";
    private bool _isPlayed;
    private bool _goesByItself;

    /// <summary>When the player last made progress, or null if unknown.</summary>
    public DateTime? LastPlayedOn => Plays.LastOrDefault()?.LastOn?.ToDateTime();

    /// <summary>True if the player has only played with an older version of the game, which didn't track progress by device.</summary>
    internal bool IsPlayedUncounted => Plays.Count == 0 && PlayerStats?.GamesPlayed > 0;

    /// <summary>Records that something changed that the player wouldn't want to lose.</summary>
    internal void NotePlay() => _isPlayed |= !_goesByItself;

    /// <summary>
    /// Runs a change without recording it as progress. For changes that any copy of the player record makes automatically, such as counting a
    /// finished match or paying for a new level.
    /// </summary>
    /// <param name="change">Must enqueue its commands synchronously.</param>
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

    /// <summary>Counts the progress made since the last save.</summary>
    internal void CountPlays(string device, DateTime now)
    {
        if (Plays.Count == 0)
        {
            // Start tracking this device.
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

    /// <summary>Returns true if another copy of this record contains progress that this one has never included.</summary>
    internal bool LacksPlaysOf(Player other) => other.Plays.Any(theirs => theirs.Count > FindPlays(theirs.Device));

    /// <summary>
    /// Marks this record as the replacement of another copy. The other copy's progress then counts as known, and its subscriptions are merged into
    /// this record.
    /// </summary>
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

    /// <summary>
    /// Older versions of the game drop the list but keep the flags. Reading the flags ensures that players who used such a version aren't asked to
    /// choose between saves unnecessarily.
    /// </summary>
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
