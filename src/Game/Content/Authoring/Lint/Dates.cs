using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>Checks that dates exist in the calendar, and that periods end after they start.</summary>
public sealed class Dates : ContentRule
{
    /// <summary>Components in which omitted parts of a date are taken from the current date.</summary>
    private static readonly object[] _open = ["lto", "seasonal_achievement"];

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var (template, objects) in content.Objects)
        {
            foreach (var record in objects.Where(record => record.Type == Date.Descriptor))
            {
                var date = Read(record);
                if (!date.IsPossible)
                {
                    yield return content.Problem(template.EntityTemplateId, nameof(Dates), "This date doesn't exist", record.Path);
                }
                else if (date is not { Year: > 0, Month: > 0, Day: > 0 } && !record.Path.Any(_open.Contains))
                {
                    yield return content.Problem(template.EntityTemplateId, nameof(Dates), "The date needs a year, a month and a day", record.Path);
                }
            }
        }

        foreach (var template in content.Templates)
        {
            var (component, start, end) = template.Components switch
            {
                { Lto: { } offer } => ("lto", offer.StartCalendarDate, offer.EndCalendarDate),
                { AlbumEvent: { } album } => ("album_event", album.StartCalendarDate, album.EndCalendarDate),
                _ => default,
            };
            if (start is not null && end is not null && EndsBefore(start, end))
            {
                yield return Problem(content, template, "The end date must be after the start date", "components", component!, "end_calendar_date");
            }
        }
    }

    /// <summary>Reads a date. Ignores values that aren't numbers, because other rules report them.</summary>
    private static Date Read(AuthoredObject record)
    {
        var date = new Date();
        foreach (var (key, value) in record.Data)
        {
            if (value is long number and >= int.MinValue and <= int.MaxValue && record.FindField(key) is { FieldType: FieldType.Int32 } field)
            {
                field.Accessor.SetValue(date, (int)number);
            }
        }

        return date;
    }

    /// <summary>
    /// Returns whether a period ends before it starts. Without years, an earlier end month is valid and means that the period spans the turn of the
    /// year.
    /// </summary>
    private static bool EndsBefore(Date start, Date end) =>
        (start.Year == 0) == (end.Year == 0)
        && !(start.Year == 0 && start.Month > 0 && end.Month > 0 && end.Month != start.Month)
        && (end.Year, end.Month, end.Day, end.Hour, end.Minute, end.Second).CompareTo((start.Year, start.Month, start.Day, start.Hour, start.Minute, start.Second)) <= 0;
}
