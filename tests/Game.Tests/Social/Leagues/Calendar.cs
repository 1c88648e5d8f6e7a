namespace Studio.Game.Tests;

/// <summary>The services' clock, which a test can set forward by days.</summary>
internal sealed class Calendar : TimeProvider
{
    /// <summary>Since when events repeat: a Monday at six in the morning.</summary>
    private static readonly DateTimeOffset _first = DateTimeOffset.FromUnixTimeSeconds(1_704_088_800);

    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;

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

    private void GoTo(DateTimeOffset time) => Ahead = time - base.GetUtcNow();
}
