/*
 * Keeps one day's advert counts in memory and in a JSON file. DesktopAdNetwork asks IsLeft before
 * it offers an advert, and calls Take once a full-screen advert is displayed, which counts it and
 * saves at once. A file that can't be read or written is only logged, and counting goes on in
 * memory.
 */
using System.Text.Json;

namespace Studio.Game;

/// <summary>Limits the simulated adverts per day. The count is saved, so that restarting the game doesn't provide more.</summary>
internal sealed class AdSupply
{
    /// <summary>On some days, one of these videos has a high CPM.</summary>
    public const int VideosPerDay = 8;

    public const int InterstitialsPerDay = 12;

    /// <summary>High-CPM adverts are available on one day in this many.</summary>
    private const int GoodDayEvery = 7;

    private static readonly Logger _log = Logger.For<AdSupply>();
    private readonly string _path = Path.Combine(GameApp.Current.DataFolder, "adverts.json");
    private Book _book = new(default, 0, 0, 0);

    public AdSupply()
    {
        try
        {
            _book = GameFile.Read(_path) is { } book ? JsonSerializer.Deserialize<Book>(book) ?? _book : _book;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            _log.Info($"Can't read today's number of adverts, starting at 0: {e.Message}");
        }
    }

    private static DateOnly Today => DateOnly.FromDateTime(GameTime.NowLocal);

    /// <summary>
    /// A book from another day counts as empty, so the limits renew at local midnight without a
    /// timer. The stored book is replaced only by the next Take.
    /// </summary>
    private Book Now => _book.Day == Today ? _book : new(Today, 0, 0, 0);

    /// <summary>
    /// A well-paid advert must pass both tests: on day number 14, 14 % 7 is 0, so one is allowed,
    /// and after it none until day 21. Interstitials and app-open adverts share one limit.
    /// </summary>
    public bool IsLeft(AdFormat format, bool isWellPaid) => (!isWellPaid || (Now.WellPaid == 0 && Today.DayNumber % GoodDayEvery == 0)) && format switch
    {
        AdFormat.Rewarded => Now.Videos < VideosPerDay,
        AdFormat.Interstitial or AdFormat.AppOpen => Now.Interstitials < InterstitialsPerDay,
        _ => true,
    };

    public void Take(AdFormat format, bool isWellPaid)
    {
        var now = Now;
        now = now with { WellPaid = now.WellPaid + (isWellPaid ? 1 : 0) };
        _book = format switch
        {
            AdFormat.Rewarded => now with { Videos = now.Videos + 1 },
            AdFormat.Interstitial or AdFormat.AppOpen => now with { Interstitials = now.Interstitials + 1 },
            _ => now,
        };
        try
        {
            GameFile.WriteWhole(_path, JsonSerializer.SerializeToUtf8Bytes(_book));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Info($"Can't save today's number of adverts: {e.Message}");
        }
    }

    private sealed record Book(DateOnly Day, int Videos, int WellPaid, int Interstitials);
}
