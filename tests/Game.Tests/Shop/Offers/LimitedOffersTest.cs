/*
 * Tests when limited-time offers start, end, recur and follow one another, and how their original
 * price is written. The device clock starts at a fixed time, so calendar results are repeatable.
 * Load replaces the player's content with two offers and initialises the shared manager; Pass then
 * moves the clock and updates the manager, which is when offers start and expire. The tests of
 * date ranges and prices call the offer component directly and need no updates.
 */
namespace Studio.Game.Tests;

public sealed class LimitedOffersTest : IDisposable
{
    private const int Offer = 5001;
    private const int Next = 5002;

    /// <summary>
    /// The starting day is a Friday, which matters to the offer that ends on a weekday.
    /// </summary>
    private readonly TestDevice _device = TestDevice.Start(time: new DateTime(2026, 12, 25, 12, 0, 0, DateTimeKind.Utc));
    private readonly LTOManager _manager = new();

    /// <summary>
    /// Looking up a missing key throws, so this may be read only after the first offer has been
    /// started.
    /// </summary>
    private LTOState State => _device.Player.LtoState[Offer];

    public void Dispose() => _device.Dispose();

    /// <summary>
    /// A zero in a date is filled in from the current time: year 0 recurs yearly, and a zero month
    /// as well recurs monthly. A range from December to January therefore ends in the next year
    /// when seen in December, and in the same year when seen in January. Day 29 in a 28-day
    /// February becomes the 28th. There is no window after the end or before the start.
    /// </summary>
    [Theory]
    [InlineData("2026-12-25", "0-12-20", "0-1-5", "2027-01-05")]
    [InlineData("2027-01-03", "0-12-20", "0-1-5", "2027-01-05")]
    [InlineData("2027-01-10", "0-12-20", "0-1-5", null)]
    [InlineData("2026-12-25", "0-0-0", "0-0-26", "2026-12-26")]
    [InlineData("2026-12-25", "2026-12-26", null, null)]
    [InlineData("2027-02-10", "0-2-1", "0-2-29", "2027-02-28")]
    public void An_offer_with_a_date_range_runs_until_its_end_date(string now, string start, string? end, string? expected)
    {
        var offer = new LimitedTimeOfferComponent { StartCalendarDate = Parse(start), EndCalendarDate = Parse(end) };
        // Filling in the zeros must not write to the offer, or a recurring range would be fixed to
        // one year; the copy reveals such a change.
        var before = offer.Clone();

        var window = offer.GetWindow(Utc(now).AddHours(12));

        Assert.Equal(expected is null ? null : Utc(expected), window?.End);
        Assert.Equal(before, offer);
    }

    [Fact]
    public void An_offer_expires_recurs_and_starts_the_next_one_when_purchased()
    {
        Load(
            new() { AutoStart = true, DurationSeconds = 3600, CanRecur = true, RecurFrequencySeconds = 600, StartLtoOnPurchase = Next, GroupId = "one" },
            new() { DurationSeconds = 60 });
        Pass(0);
        Assert.True(_manager.IsLtoActive(Offer));

        // One second beyond the duration of 3600; the next step likewise passes the recurrence
        // delay of 600 by one.
        Pass(3601);
        Assert.False(_manager.IsLtoActive(Offer));

        Pass(601);
        Assert.True(_manager.IsLtoActive(Offer));

        _manager.MarkLtoPurchaseComplete(Offer);
        // The follow-up offer does not start by itself, and no update has run since the purchase,
        // so the purchase must have started it.
        Assert.True(_manager.IsLtoActive(Next));
        // Far longer than the recurrence delay, which shows that a purchased offer does not come
        // back. The counter of 2 stands for the first start and the one recurrence.
        Pass(9999);
        Assert.False(_manager.IsLtoActive(Offer));
        Assert.Equal((1, 2), (State.CompletionCount, _device.Player.GetCounterValue("first_offered")));
    }

    [Fact]
    public async Task Only_one_offer_of_a_group_can_run_at_a_time()
    {
        // Both offers could start, and the lower DisplayPriority wins even though it is loaded
        // second.
        Load(
            new() { AutoStart = true, DurationSeconds = 60, GroupId = "one", DisplayPriority = 2 },
            new() { AutoStart = true, EndTimeDayOfWeek = "Friday", GroupId = "one", DisplayPriority = 1 });
        Pass(0);

        Assert.Equal([Next], _manager.GetActiveLtos(sorted: true).Select(et => et.EntityTemplateId));
        // An offer started on a Friday and ending on Friday runs until the start of the next one,
        // seven days later by date.
        Assert.Equal(Utc("2027-01-01"), _device.Player.LtoState[Next].ExpiresOn.ToDateTime());
        // The command reports success although the group is occupied, so the missing state is what
        // proves that nothing started.
        Assert.True((await StartLTOCommand.Create(Offer).Enqueue()).Successful);
        Assert.False(_device.Player.LtoState.ContainsKey(Offer));
    }

    [Fact]
    public void An_offer_with_an_invalid_date_does_not_block_other_offers()
    {
        // Month 13 does not exist. The invalid offer has the lower DisplayPriority and no group,
        // so it must be passed over without stopping the valid one.
        Load(
            new() { AutoStart = true, DurationSeconds = 60, StartCalendarDate = new() { Month = 13 }, DisplayPriority = 1 },
            new() { AutoStart = true, DurationSeconds = 60, DisplayPriority = 2 });
        Pass(0);
        Assert.Equal([Next], _manager.GetActiveLtos(sorted: true).Select(et => et.EntityTemplateId));
    }

    /// <summary>
    /// A discount of 0.5 means the original price is twice the current one: 1.99 gives 3.98, shown
    /// as 4, and 1290 gives 2580. Separators and decimals disappear, while the symbol stays before
    /// or after the number as in the store's price.
    /// </summary>
    [Theory]
    [InlineData("$1.99", 1.99, "$4")]
    [InlineData("1,99 €", 1.99, "4 €")]
    [InlineData("1 290,00 €", 1290.00, "2580 €")]
    [InlineData("Ft 1.290", 1290.00, "Ft 2580")]
    public void The_original_price_is_rounded_and_keeps_the_currency_symbol_in_place(string price, double raw, string expected)
    {
        Load(new() { IapEntityTemplateId = Next, RealDiscountPercentage = 0.5f }, new());
        var product = _device.Player.GetEntityTemplateById(Next)!.Components.Iap = new() { LocalizedPrice = price, LocalizedPriceRaw = (decimal)raw };

        Assert.Equal(expected, _device.Player.GetEntityTemplateById(Offer)!.Components.Lto.GetOriginalValueString());
        Assert.Equal(price, product.LocalizedPrice);
    }

    private static DateTime Utc(string date) => DateTime.SpecifyKind(DateTime.Parse(date), DateTimeKind.Utc);

    /// <summary>
    /// Accepts exactly three numbers separated by hyphens and keeps zeros as they are. Null or
    /// another count of parts gives null, which stands for an open end.
    /// </summary>
    private static Date? Parse(string? date) =>
        date?.Split('-').Select(int.Parse).ToArray() is [int year, int month, int day] ? new() { Year = year, Month = month, Day = day } : null;

    private void Load(LimitedTimeOfferComponent offer, LimitedTimeOfferComponent next)
    {
        var feature = new EntityTemplate { EntityTemplateId = KnownETs.FeatureLTO, Components = new() { Feature = new() } };
        var content = TestLibrary.Load(
            ("e_feature_lto", feature),
            ("e_first", new() { EntityTemplateId = Offer, Tags = { EntityTag.Lto }, Components = new() { Lto = offer } }),
            ("e_next", new() { EntityTemplateId = Next, Tags = { EntityTag.Lto }, Components = new() { Lto = next } }));
        // The content has to be in place before the manager is initialised at the end, and the
        // experiments must exist before they can receive their empty configuration.
        _device.Player.Init(content, GameTime.Now);
        ServiceLocator.LTO = _manager;
        _device.Player.InitializeExperiments();
        _device.Player.Experiments!.ReceiveRemoteConfig(new Dictionary<string, string>());
        _manager.Init();
    }

    private void Pass(double seconds)
    {
        // SetTimeOffset replaces the offset, so the old one is added to make successive calls
        // accumulate. Pass(0) therefore just runs an update.
        ServiceLocator.Time.SetTimeOffset(ServiceLocator.Time.GetTimeOffset() + TimeSpan.FromSeconds(seconds));
        _manager.Update();
    }
}
