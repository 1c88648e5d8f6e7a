namespace Studio.Game;

// Moments of the player's own day, told in UTC.
public sealed partial class Player
{
    private const int PuzzleHour = 8;

    /// <summary>The next time that the player's clock shows 08:00, when the daily puzzle changes.</summary>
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

    /// <summary>The next time that the player's clock shows an hour. The current hour counts, although it has begun.</summary>
    public DateTime NextLocalHour(int i)
    {
        var local = LocalNow;
        return ToUtc(local.Date.AddDays(i >= local.Hour ? 0 : 1).AddHours(i));
    }

    private DateTime ToUtc(DateTime local) => local.AddSeconds(-UtcOffsetSeconds);
}
