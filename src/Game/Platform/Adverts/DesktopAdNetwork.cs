using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Simulates the ad networks of a phone. Its adverts show the game's own modes. Like the real networks, it takes time to load, sometimes has no
/// advert, can fail, and reports revenue for each impression. Tests can control all of this.
/// </summary>
public sealed partial class DesktopAdNetwork : IAdNetwork
{
    private const double SecondsFresh = 3600;

    private readonly Dictionary<(AdFormat Format, string AdUnitId), LoadedAd> _loaded = [];
    private readonly HashSet<(AdFormat Format, string AdUnitId)> _loading = [];
    private readonly HashSet<(AdFormat Format, string AdUnitId)> _wanted = [];
    private AdSupply? _supply;
    private int _showings;

    /// <inheritdoc/>
    public event Action? Started;

    /// <inheritdoc/>
    public event Action<AdNotice>? Noticed;

    /// <summary>How showing a full-screen advert ends.</summary>
    public enum Outcome
    {
        /// <summary>The advert is shown, and the player decides whether to watch it to its end.</summary>
        Shown,

        /// <summary>The advert never appears.</summary>
        FailsToDisplay,

        /// <summary>The advert appears, but no further events are sent.</summary>
        IsLost,
    }

    public string Version => "1.0";

    public IReadOnlyDictionary<string, string> Adapters { get; } = new Dictionary<string, string> { ["House"] = "1.0" };

    public string CountryCode => GameState.GeoIp?.CountryIso ?? "";

    public bool IsVerbose { get; set; }

    public bool IsMuted { get; set; }

    public bool AllowsTracking { get; set; }

    /// <summary>True if the ad networks were started.</summary>
    public bool HasStarted { get; private set; }

    /// <summary>True if there are buyers for adverts.</summary>
    public bool HasBuyers { get; set; } = true;

    /// <summary>True if there are also buyers for rewarded videos.</summary>
    public bool HasVideoBuyers { get; set; } = true;

    /// <summary>True if there are also buyers for high-CPM adverts.</summary>
    public bool HasGoodBuyers { get; set; } = true;

    /// <summary>False to never respond, so that the game keeps waiting.</summary>
    public bool Answers { get; set; } = true;

    /// <summary>False to simulate a missing connection. Every load then fails.</summary>
    public bool IsReachable { get; set; } = true;

    /// <summary>How long an advert takes to load. With 0, all adverts are available immediately.</summary>
    public double LoadSeconds { get; set; } = 1.5;

    public Outcome NextOutcome { get; set; }

    /// <summary>
    /// The delay in seconds between closing the advert and reporting the reward. With 0, the reward is reported before the advert closes. Null
    /// alternates between both.
    /// </summary>
    public double? RewardDelay { get; set; }

    /// <summary>Shows a full-screen advert. Returns true if it ran to its end.</summary>
    public Func<AdFormat, Task<bool>> Present { get; set; } = VideoAdvertDialog.Display;

    /// <summary>All events that the game has reported about the player.</summary>
    public List<(string Name, IReadOnlyDictionary<string, string> Data)> Tracked { get; } = [];

    /// <summary>The instance of the running game, for tests and developers.</summary>
    public static DesktopAdNetwork Current => (DesktopAdNetwork)GameApp.Current.AdNetwork;

    private bool IsInstant => LoadSeconds == 0 && Answers;

    private static FrameWaits Waits => GameApp.Current.Waits.Lasting;

    private AdSupply Supply => _supply ??= new();

    public void Start(string key, string userId, IReadOnlyList<string>? adUnitIds)
    {
        HasStarted = true;
        if (IsInstant)
        {
            Started?.Invoke();
        }
        else
        {
            StartSoon().WrapErrors();
        }
    }

    public void Stop()
    {
        HasStarted = false;
        _loaded.Clear();
        _wanted.Clear();
        foreach (var (format, adUnitId) in _views.Keys.ToList())
        {
            DestroyView(format, adUnitId);
        }
    }

    public void Load(AdFormat format, string adUnitId)
    {
        _wanted.Add((format, adUnitId));
        if (_loading.Add((format, adUnitId)))
        {
            LoadSoon(format, adUnitId).WrapErrors();
        }
    }

    public bool IsReady(AdFormat format, string adUnitId)
    {
        if (IsInstant && _wanted.Contains((format, adUnitId)) && IsReachable && IsWanted(format, adUnitId))
        {
            _loaded[(format, adUnitId)] = Fill(format, adUnitId);
        }

        if (!IsWanted(format, adUnitId) || !_loaded.TryGetValue((format, adUnitId), out var ad))
        {
            return false;
        }

        if (ad.End > GameApp.Current.Clock.RealTime)
        {
            return true;
        }

        // Loaded adverts expire.
        _loaded.Remove((format, adUnitId));
        Load(format, adUnitId);
        return false;
    }

    public void Show(AdFormat format, string adUnitId) => ShowSoon(format, adUnitId).WrapErrors();

    public void SetExtra(AdFormat format, string adUnitId, string name, object value) { }

    public void Track(string name, IReadOnlyDictionary<string, string> data) => Tracked.Add((name, data));

    public bool? GetAdditionalConsent(int providerId) => null;

    public void LimitDataUse() { }

    public void ShowMediationDebugger() => ShowReport().WrapErrors();

    public void ShowCreativeDebugger() => ShowReport().WrapErrors();

    /// <summary>Returns true for ad units with a high price floor, which are only sold to buyers of high-CPM adverts.</summary>
    private static bool IsWellPaid(string adUnitId) => adUnitId.Contains("high", StringComparison.Ordinal);

    private static double PriceOf(AdFormat format, string adUnitId) => (format, IsWellPaid(adUnitId)) switch
    {
        (AdFormat.Rewarded, true) => 0.05,
        (AdFormat.Rewarded, false) => 0.015,
        (AdFormat.Interstitial, true) => 0.012,
        (AdFormat.Interstitial, false) => 0.008,
        (AdFormat.AppOpen, _) => 0.006,
        _ => 0.0004,
    };

    private bool IsWanted(AdFormat format, string adUnitId) =>
        adUnitId.Length > 0 && HasBuyersOf(format) && (HasGoodBuyers || !IsWellPaid(adUnitId)) && Supply.IsLeft(format, IsWellPaid(adUnitId));

    private bool HasBuyersOf(AdFormat format) => HasBuyers && (HasVideoBuyers || format != AdFormat.Rewarded);

    private LoadedAd Fill(AdFormat format, string adUnitId) => new(
        new AdInfo(adUnitId, "House", PriceOf(format, adUnitId)) { CreativeId = "own-modes", Waterfall = new("house", "", (int)(1000 * LoadSeconds)) },
        GameApp.Current.Clock.RealTime + SecondsFresh);

    private async Task StartSoon()
    {
        await Waits.Seconds(0.1);
        if (Answers)
        {
            Started?.Invoke();
        }
    }

    private async Task LoadSoon(AdFormat format, string adUnitId)
    {
        try
        {
            await Waits.Seconds(Math.Max(LoadSeconds, 0.01));
        }
        finally
        {
            _loading.Remove((format, adUnitId));
        }

        if (!Answers || !HasStarted)
        {
            return;
        }

        if (!IsReachable)
        {
            Tell(AdNoticeKind.LoadFailed, format, adUnitId, null, new(AdError.Unspecified, "The network can't be reached"));
        }
        else if (!IsWanted(format, adUnitId))
        {
            Tell(AdNoticeKind.LoadFailed, format, adUnitId, null, new(AdError.NoFill, "No fill"));
        }
        else
        {
            var ad = _loaded[(format, adUnitId)] = Fill(format, adUnitId);
            if (_views.TryGetValue((format, adUnitId), out var view))
            {
                view.IsFilled = true;
                Draw(format, view);
            }

            Tell(AdNoticeKind.Loaded, format, adUnitId, ad.Info);
        }
    }

    private async Task ShowSoon(AdFormat format, string adUnitId)
    {
        await Waits.EndOfFrame();
        var outcome = NextOutcome;
        NextOutcome = Outcome.Shown;
        if (!IsReady(format, adUnitId) || !_loaded.Remove((format, adUnitId), out var ad) || outcome == Outcome.FailsToDisplay)
        {
            Tell(AdNoticeKind.DisplayFailed, format, adUnitId, null, new(AdError.Unspecified, "The advert can't be shown"));
            return;
        }

        Supply.Take(format, IsWellPaid(adUnitId));
        Tell(AdNoticeKind.Displayed, format, adUnitId, ad.Info);
        Tell(AdNoticeKind.RevenuePaid, format, adUnitId, ad.Info);
        if (outcome == Outcome.IsLost)
        {
            return;
        }

        bool isEarned = await Present(format) && format == AdFormat.Rewarded;
        double delay = RewardDelay ?? (_showings++ % 2 == 0 ? 0 : 0.2);
        if (isEarned && delay <= 0)
        {
            Tell(AdNoticeKind.Rewarded, format, adUnitId, ad.Info);
        }

        Tell(AdNoticeKind.Hidden, format, adUnitId, ad.Info);
        if (isEarned && delay > 0)
        {
            await Waits.Seconds(delay);
            Tell(AdNoticeKind.Rewarded, format, adUnitId, ad.Info);
        }
    }

    private void Tell(AdNoticeKind kind, AdFormat format, string adUnitId, AdInfo? info, AdError? error = null) =>
        Noticed?.Invoke(new(kind, format, adUnitId, info, error));

    private Task ShowReport() => AlertDialog.Display(
        "Adverts",
        string.Join('\n', _loaded.Select(ad => $"{ad.Key.AdUnitId}: {(IsReady(ad.Key.Format, ad.Key.AdUnitId) ? "ready" : "old")}, ${ad.Value.Info.Revenue}")),
        systemLayer: true);

    private sealed record LoadedAd(AdInfo Info, double End);
}
