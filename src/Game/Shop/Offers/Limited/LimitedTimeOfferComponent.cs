using System.Globalization;
using System.Text.RegularExpressions;

namespace Studio.Game;

/// <summary>An offer that lasts a while only.</summary>
public sealed partial class LimitedTimeOfferComponent
{
    /// <summary>
    /// The calendar's window around the given time, or null when that lies outside, or the calendar has no such days. Parts of a date that are left at zero mean
    /// the current ones; a window without years whose end comes before its start goes across New Year.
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

    /// <summary>When a run that starts now ends: on a weekday, else with the window, else after its duration. Null without any of these.</summary>
    public DateTime? GetEnd(DateTime now, LTOWindow window) =>
        EndTimeDayOfWeek != "" && Enum.TryParse(EndTimeDayOfWeek, out DayOfWeek day) && Enum.IsDefined(day)
            ? DateTime.SpecifyKind(TimeUtils.GetNextInstanceOfDayOfWeek(now, day), DateTimeKind.Utc)
            : window.End ?? (DurationSeconds > 0 ? now.AddSeconds(DurationSeconds) : null);

    /// <summary>What the offer says of its worth holds for the player, who can use all that is in it.</summary>
    public bool IsWorthTrue => ProductEtids.All(etid => GetProduct(etid)?.IsAllOfUse != false);

    /// <summary>All that the offer sells: one product, or several that are bought one by one.</summary>
    private IEnumerable<int> ProductEtids => LtoItems.Select(item => item.IapEntityTemplateId).Prepend(IapEntityTemplateId).Where(etid => etid != 0);

    /// <summary>The price without the discount, as the store would write it; empty when the offer tells none.</summary>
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

        // The player's own clock runs ahead of universal time by this much.
        var zone = date.Type == DateType.Local ? GameTime.NowLocal - GameTime.Now : TimeSpan.Zero;
        var here = now + zone;
        int year = date.Year == 0 ? here.Year + yearsFromNow : date.Year;
        int month = date.Month == 0 ? here.Month : date.Month;
        int day = Math.Min(date.Day == 0 ? here.Day : date.Day, DateTime.DaysInMonth(year, month));
        return new DateTime(year, month, day, date.Hour, date.Minute, date.Second, DateTimeKind.Utc) - zone;
    }

    /// <summary>A number with its separators, narrow and wide blanks between groups among them.</summary>
    [GeneratedRegex(@"\d(?:[\d.,'’\s]*\d)?")]
    private static partial Regex WholeNumber();
}
