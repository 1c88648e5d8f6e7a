/*
 * Checks Date, which stores its parts separately together with a type that decides between UTC and
 * local time. PlayerGame supplies the clock that IsPast, IsFuture and ConvertZerosToNow compare
 * with or copy from.
 */
namespace Studio.Game.Tests;

public sealed class DateTest : IDisposable
{
    private readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_date_converts_to_UTC_or_local_time_according_to_its_type()
    {
        // The local kind of the input is ignored: the parts are copied without a shift in hours,
        // DateType.Utc decides the result, and the 900 milliseconds are dropped.
        var date = Date.FromDateTime(new DateTime(2025, 3, 31, 23, 59, 59, 900, DateTimeKind.Local), DateType.Utc);
        Assert.Equal(new DateTime(2025, 3, 31, 23, 59, 59, DateTimeKind.Utc), date.ToDateTime());
        Assert.Equal(DateTimeKind.Utc, date.ToDateTime().Kind);
        date.Type = DateType.Local;
        Assert.Equal(DateTimeKind.Local, date.ToDateTime().Kind);
    }

    [Fact]
    public void The_current_time_counts_as_past_and_one_second_later_as_future()
    {
        var date = Date.FromDateTime(GameTime.Now, DateType.Utc);
        Assert.True(date.IsPast());
        date.Second++;
        Assert.True(date.IsFuture());
    }

    [Fact]
    public void Date_parts_that_are_zero_can_be_filled_in_from_the_current_time()
    {
        var date = new Date { Month = 12, Day = 25 };
        // The year is still 0, which DateTime doesn't accept.
        Assert.Throws<ArgumentOutOfRangeException>(() => date.IsPast());
        // The first three flags allow the year, month and day to be filled in. Only the year is
        // zero, so it becomes 2027, while month 12 and day 25 stay. The fourth flag, used below,
        // fills in the hour.
        date.ConvertZerosToNow(true, true, true, false, false, false);
        Assert.Equal(new Date { Year = 2027, Month = 12, Day = 25 }, date);
        date.ConvertZerosToNow(false, false, false, true, false, false);
        Assert.Equal(12, date.Hour);
    }
}
