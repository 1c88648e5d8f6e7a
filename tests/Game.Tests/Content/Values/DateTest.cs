namespace Studio.Game.Tests;

public sealed class DateTest : IDisposable
{
    private readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_date_is_read_in_its_own_kind_of_time()
    {
        var date = Date.FromDateTime(new DateTime(2025, 3, 31, 23, 59, 59, 900, DateTimeKind.Local), DateType.Utc);
        Assert.Equal(new DateTime(2025, 3, 31, 23, 59, 59, DateTimeKind.Utc), date.ToDateTime());
        Assert.Equal(DateTimeKind.Utc, date.ToDateTime().Kind);
        date.Type = DateType.Local;
        Assert.Equal(DateTimeKind.Local, date.ToDateTime().Kind);
    }

    [Fact]
    public void Now_is_past_and_one_second_later_is_future()
    {
        var date = Date.FromDateTime(GameTime.Now, DateType.Utc);
        Assert.True(date.IsPast());
        date.Second++;
        Assert.True(date.IsFuture());
    }

    [Fact]
    public void Parts_left_at_zero_take_the_current_ones_when_asked()
    {
        var date = new Date { Month = 12, Day = 25 };
        Assert.Throws<ArgumentOutOfRangeException>(() => date.IsPast());
        date.ConvertZerosToNow(true, true, true, false, false, false);
        Assert.Equal(new Date { Year = 2027, Month = 12, Day = 25 }, date);
        date.ConvertZerosToNow(false, false, false, true, false, false);
        Assert.Equal(12, date.Hour);
    }
}
