/*
 * Checks every style of duration text against the same time spans, and the wording for elapsed
 * time at its limits. The constructor prepares a GameApp with a real localization manager, because
 * the expected texts contain translated words, and Dispose shuts the app down after each case.
 */
using static Studio.Game.StringUtils;

namespace Studio.Game.Tests;

public sealed class TimeTextsTest : IDisposable
{
    private readonly GameApp _app = new();

    public TimeTextsTest()
    {
        // The app is created by the field initializer before this runs, so the manager set here
        // replaces whatever the app had set up.
        ServiceLocator.LocalizationManager = new EditorLocalizationManager();
        ServiceLocator.LocalizationManager.Init();
    }

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// Styles without days carry them over into the next unit: 2 days and 3:04 hours are 51 hours,
    /// or 51 * 60 + 4 = 3064 minutes. Exactly one minute is 60s in the short styles, not 1:00.
    /// </summary>
    [Theory]
    [InlineData("2.03:04:00", "2d 3h", "51:04:00", "51:04", "3064:00", "2 days 3h", "2d, 3 hr", "2 days, 3 hours")]
    [InlineData("1.00:00:05", "1d", "24:00:05", "24:00", "1440:05", "1 day 0h", "1 day", "1 day, 0 hours")]
    [InlineData("01:02:03", "1h 2m", "01:02:03", "01:02", "62:03", "01:02:03", "1h, 2m", "1 hr, 2min, 3s")]
    [InlineData("00:05:07", "5m 07s", "00:05:07", "05:07", "05:07", "00:05:07", "5:07", "5:07")]
    [InlineData("00:01:00", "1m", "00:01:00", "01:00", "01:00", "00:01:00", "60s", "60s")]
    [InlineData("00:00:00", "", "00:00:00", "00:00", "00:00", "00:00:00", "0s", "0s")]
    public void A_duration_is_formatted_correctly_in_every_style(
        string span, string parts, string digital, string twoParts, string minutes, string withDays, string brief, string longer)
    {
        var ts = TimeSpan.Parse(span, System.Globalization.CultureInfo.InvariantCulture);
        Assert.Equal(
            [parts, digital, twoParts, minutes, withDays, brief, longer],
            [FormatTime(ts, 2), FormatTimeDigital(ts), FormatTimeDigitalTwoParts(ts), FormatTimeDigitalShort(ts), FormatTimeWithDays(ts), FormatTimeShort(ts, true), FormatTimeShortLong(ts)]);
    }

    /// <summary>
    /// Minutes are named from 120 seconds on. Exactly 86400 seconds still count as 24 hours, and
    /// one minute more is yesterday. A negative span, as after a clock change, reads as just now.
    /// </summary>
    [Theory]
    [InlineData(-5, "just now")]
    [InlineData(119, "just now")]
    [InlineData(120, "2 minutes ago")]
    [InlineData(3600, "an hour ago")]
    [InlineData(86400, "24 hours ago")]
    [InlineData(86460, "yesterday")]
    [InlineData(172801, "2 days ago")]
    [InlineData(99999999, "over 2 weeks ago")]
    public void Elapsed_time_is_described_in_words(int seconds, string expected) => Assert.Equal(expected, FormatAgo(TimeSpan.FromSeconds(seconds)));
}
