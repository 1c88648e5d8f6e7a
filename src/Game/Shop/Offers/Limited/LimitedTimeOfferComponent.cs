using System.Globalization;
using System.Text.RegularExpressions;

namespace Studio.Game;

/// <summary>An offer that is only available for a limited time.</summary>
public sealed partial class LimitedTimeOfferComponent
{
    /// <summary>
    /// Returns the start window that contains the given time. Returns null if there is none, or if the configured dates don't exist. Parts of a date
    /// that are zero are taken from the current date. If a window without years ends before it starts, it spans the turn of the year.
    /// </summary>
    public LTOWindow? GetWindow(DateTime now)
    {
        if (StartCalendarDate is { IsPossible: false } || EndCalendarDate is { IsPossible: false })
        {
            return null;
        }

        bool acrossNewYear = StartCalendarDate is { Year: 0, Month: > 0 } start && EndCalendarDate is { Year: 0, Month: > 0 } end
            && end.Month < start.Month;
        LTOWindow[] windows = acrossNewYear
            ? [new(Complete(StartCalendarDate, now, -1), Complete(EndCalendarDate, now, 0)),
                new(Complete(StartCalendarDate, now, 0), Complete(EndCalendarDate, now, 1))]
            : [new(Complete(StartCalendarDate, now, 0), Complete(EndCalendarDate, now, 0))];
        return windows.Where(window => window.Contains(now)).Cast<LTOWindow?>().FirstOrDefault();
    }

    /// <summary>
    /// Returns when the offer ends if it starts now: on a certain weekday, or else at the end of the start window, or else after its duration.
    /// Returns null if none of these is set.
    /// </summary>
    public DateTime? GetEnd(DateTime now, LTOWindow window) =>
        EndTimeDayOfWeek != "" && Enum.TryParse(EndTimeDayOfWeek, out DayOfWeek day) && Enum.IsDefined(day)
            ? DateTime.SpecifyKind(TimeUtils.GetNextInstanceOfDayOfWeek(now, day), DateTimeKind.Utc)
            : window.End ?? (DurationSeconds > 0 ? now.AddSeconds(DurationSeconds) : null);

    /// <summary>True if the player can use everything in the offer, so that its advertised value is correct.</summary>
    public bool IsWorthTrue => ProductEtids.All(etid => GetProduct(etid)?.IsAllOfUse != false);

    /// <summary>The ids of all products in the offer: either a single one, or several that are sold separately.</summary>
    private IEnumerable<int> ProductEtids => LtoItems.Select(item => item.IapEntityTemplateId).Prepend(IapEntityTemplateId).Where(etid => etid != 0);

    /// <summary>Returns the price without the discount, formatted like the store's prices. Returns an empty string if it is unknown.</summary>
    public string GetOriginalValueString()
    {
        if (NormalIapEntityTemplateId > 0)
        {
            return GetProduct(NormalIapEntityTemplateId)?.LocalizedPrice ?? "";
        }

        if (RealDiscountPercentage is not (> 0 and < 1) || GetProduct(IapEntityTemplateId) is not { } product)
        {
            return "";
        }

        double normal = Math.Ceiling(Math.Round((double)product.LocalizedPriceRaw / (1 - RealDiscountPercentage), 4));
        return WholeNumber().Replace(product.LocalizedPrice ?? "", normal.ToString("0", CultureInfo.InvariantCulture), 1);
    }

    private static IAPComponent? GetProduct(int etid) => GameState.Player.GetEntityTemplateById(etid)?.Components?.Iap;

    private static DateTime? Complete(Date? date, DateTime now, int yearsFromNow)
    {
        if (date is null)
        {
            return null;
        }

        // The difference between the player's local time and UTC.
        var zone = date.Type == DateType.Local ? GameTime.NowLocal - GameTime.Now : TimeSpan.Zero;
        var here = now + zone;
        int year = date.Year == 0 ? here.Year + yearsFromNow : date.Year;
        int month = date.Month == 0 ? here.Month : date.Month;
        int day = Math.Min(date.Day == 0 ? here.Day : date.Day, DateTime.DaysInMonth(year, month));
        return new DateTime(year, month, day, date.Hour, date.Minute, date.Second, DateTimeKind.Utc) - zone;
    }

    /// <summary>Matches a number with its group separators, including narrow and wide spaces.</summary>
    [GeneratedRegex(@"\d(?:[\d.,'’\s]*\d)?")]
    private static partial Regex WholeNumber();
}
