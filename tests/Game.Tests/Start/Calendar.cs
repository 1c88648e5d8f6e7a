using System.Globalization;

namespace Studio.Game.Tests;

/// <summary>
/// The clock of the services and of the devices that are started with them. Tests can move it forward by days. It always starts on the same day,
/// because the results must not depend on the current date. Set TEST_DAY=2027-12-31T23:58Z to run the tests on another day.
/// </summary>
internal sealed class Calendar : TimeProvider
{
    /// <summary>The start of all repeating events, a Monday at six in the morning.</summary>
    private static readonly DateTimeOffset _first = DateTimeOffset.FromUnixTimeSeconds(1_704_088_800);

    /// <summary>A Wednesday, and weeks before the current album ends: a new album would open a dialog at the start.</summary>
    private static readonly DateTimeOffset _usual =
        global::System.Environment.GetEnvironmentVariable("TEST_DAY") is { } day ? DateTimeOffset.Parse(day, CultureInfo.InvariantCulture) : new(2027, 2, 10, 12, 0, 0, TimeSpan.Zero);

    /// <param name="start">The initial time, or null for the default day.</param>
    public Calendar(DateTimeOffset? start = null) => GoTo(start ?? _usual);

    /// <summary>The difference from the machine's clock.</summary>
    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;

    /// <summary>
    /// Advances together with the date. Otherwise the services would consider the date to be wrong. It counts from a fixed day, because it must not be
    /// negative when the machine's date is later than the test's.
    /// </summary>
    public override long GetTimestamp() => (long)((GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds * TimestampFrequency);

    /// <summary>Moves forward to this hour and day of the next week.</summary>
    public void GoTo(DayOfWeek day, double hour = 12)
    {
        var today = new DateTimeOffset(GetUtcNow().Date, TimeSpan.Zero);
        GoTo(today.AddDays(7 + day - today.DayOfWeek).AddHours(hour));
    }

    /// <summary>Moves forward into the next round of a repeating event.</summary>
    /// <param name="days">The length of a round.</param>
    /// <param name="daysIn">The time since the start of the round.</param>
    public void GoToRound(double days, double daysIn)
    {
        double rounds = Math.Ceiling((GetUtcNow() - _first) / TimeSpan.FromDays(days));
        GoTo(_first.AddDays((rounds * days) + daysIn));
    }

    public void GoTo(DateTimeOffset time) => Ahead = time - base.GetUtcNow();
}
