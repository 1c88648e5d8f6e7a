namespace Studio.Game;

// Calculates times of the player's local day. All results are in UTC.
public sealed partial class Player
{
    private const int PuzzleHour = 8;

    /// <summary>The next time when it is 08:00 for the player, which is when the daily puzzle changes.</summary>
    public DateTime NextPuzzleDate
    {
        get
        {
            var local = LocalNow;
            return ToUtc(local.Date.AddDays(local.Hour >= PuzzleHour ? 1 : 0).AddHours(PuzzleHour));
        }
    }

    public DateTime CurrPuzzleDate => NextPuzzleDate.AddDays(-1);

    private DateTime LocalNow => GameApp.Current.Clock.UtcNow.AddSeconds(UtcOffsetSeconds);

    /// <summary>Returns when the given local hour starts next. If it is the current hour, returns its start, which has already passed.</summary>
    public DateTime NextLocalHour(int i)
    {
        var local = LocalNow;
        return ToUtc(local.Date.AddDays(i >= local.Hour ? 0 : 1).AddHours(i));
    }

    private DateTime ToUtc(DateTime local) => local.AddSeconds(-UtcOffsetSeconds);
}
