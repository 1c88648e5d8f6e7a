/*
 * Sends its reports through Add, which needs both the provider's enabled flag and the switch for
 * that kind of report. LoadInstrumentationConfiguration sets these from the settings, so it must
 * run first: reports made before then are dropped, not kept for later. Count keeps the interface's
 * empty default, so ordinary events don't reach this outbox.
 */
namespace Studio.Game;

/// <summary>Reports installs, days played and all revenue to the company's own service: purchases, subscriptions and adverts.</summary>
public sealed class PellomarAnalyticsProvider : IAnalyticsProvider
{
    private bool _isEnabled;
    /// <summary>
    /// This switch and the next two start on, but have no effect until _isEnabled is set.
    /// </summary>
    private bool _logsDays = true;
    private bool _logsInstalls = true;
    private bool _logsAdverts = true;

    public string Name => "Pellomar";

    private ReportOutbox Outbox => ReportOutboxes.Current[Name];

    public void LogDAU() => Add(_logsDays, "day_played");

    public void LogInstall() => Add(_logsInstalls, "install");

    public void LogRewardedVideo(string source) => LogView("rv", source);

    public void LogInterstitial(string source) => LogView("interstitial", source);

    public void LogAdBar(string source) => LogView("adbar", source);

    /// <summary>Also called for each paid period of a subscription.</summary>
    public void LogRevenue(string productId, double amount, int quantity) => Add(
        true,
        GameState.Player.GetEntityTemplateByNameThisIsExpensive(productId)?.Components?.Iap?.SubscriptionDurationDays > 0 ? "subscription" : "purchase",
        amount,
        KeyValuePair.Create<string, object?>("Package", productId));

    /// <summary>
    /// Reports 0 dollars, so that the start itself adds no revenue; the paid periods arrive through
    /// LogRevenue.
    /// </summary>
    public void LogSubscriptionBegin(string productId, int msrpPennies, int durationDays, int freeDays) => Add(
        true, "subscription_begin", 0, new("Package", productId), new("FreeDays", freeDays), new("DurationDays", durationDays));

    public void LogAdImpression(string source, AdInfo info, string country) => Add(
        true,
        "ad_revenue",
        info.Revenue,
        new("Source", source),
        new("AdUnit", info.AdUnitId),
        new("AdNetwork", info.NetworkName),
        new("Country", country),
        new("Placement", info.Placement),
        new("AdNetworkPlacement", info.NetworkPlacement),
        new("CreativeIdentifier", info.CreativeId));

    /// <summary>
    /// Replaces the interface's default, so it has to pass the section to the sampler itself. A
    /// missing section disables the provider but leaves the other switches and the sampler as they
    /// were.
    /// </summary>
    public void LoadInstrumentationConfiguration(Dictionary<string, object?> settings, IAnalyticsSampler sampler)
    {
        var own = settings.SafeGetDict(Name);
        _isEnabled = own?.SafeGetBool("Enabled") == true;
        if (own is not null)
        {
            _logsAdverts = own.SafeGetBool("ShouldLogAdImpressions", true);
            _logsInstalls = own.SafeGetBool("ShouldLogInstalls", true);
            _logsDays = own.SafeGetBool("ShouldLogDAU", true);
            sampler.LoadInstrumentConfiguration(own);
        }
    }

    private void LogView(string kind, string source) => Add(_logsAdverts, "ad_view", 0, new("AdType", kind), new("Source", source));

    private void Add(bool isWanted, string name, double dollars = 0, params ReadOnlySpan<KeyValuePair<string, object?>> properties)
    {
        if (_isEnabled && isWanted)
        {
            // A span can't be kept beyond this call, so the outbox gets an array.
            Outbox.Add(name, properties.ToArray(), dollars);
        }
    }
}
