using System.Globalization;

namespace Studio.Game.Tests;

/// <summary>
/// The clock of the services and of the devices that are started with them, which a test can set forward by days. It is always the same
/// day there: what the year brings must not decide how a test ends. With TEST_DAY=2027-12-31T23:58Z one sees what it does.
/// </summary>
internal sealed class Calendar : TimeProvider
{
    /// <summary>Since when events repeat: a Monday at six in the morning.</summary>
    private static readonly DateTimeOffset _first = DateTimeOffset.FromUnixTimeSeconds(1_704_088_800);

    /// <summary>A Wednesday, and the album that runs has weeks to go: a new one would speak to the player first.</summary>
    private static readonly DateTimeOffset _usual =
        global::System.Environment.GetEnvironmentVariable("TEST_DAY") is { } day ? DateTimeOffset.Parse(day, CultureInfo.InvariantCulture) : new(2027, 2, 10, 12, 0, 0, TimeSpan.Zero);

    /// <param name="start">What time it is there now; null for the tests' usual day.</param>
    public Calendar(DateTimeOffset? start = null) => GoTo(start ?? _usual);

    /// <summary>How far it is from the machine's.</summary>
    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;

    /// <summary>Goes along: otherwise the services would take the day for a wrong one.</summary>
    public override long GetTimestamp() => base.GetTimestamp() + (long)(Ahead.TotalSeconds * TimestampFrequency);

    /// <summary>Goes on to an hour of a day of the next week.</summary>
    public void GoTo(DayOfWeek day, double hour = 12)
    {
        var today = new DateTimeOffset(GetUtcNow().Date, TimeSpan.Zero);
        GoTo(today.AddDays(7 + day - today.DayOfWeek).AddHours(hour));
    }

    /// <summary>Goes on into the next round of events that come anew every so many days.</summary>
    /// <param name="days">How long a round lasts.</param>
    /// <param name="daysIn">How long it has lasted then.</param>
    public void GoToRound(double days, double daysIn)
    {
        double rounds = Math.Ceiling((GetUtcNow() - _first) / TimeSpan.FromDays(days));
        GoTo(_first.AddDays((rounds * days) + daysIn));
    }

    public void GoTo(DateTimeOffset time) => Ahead = time - base.GetUtcNow();
}
