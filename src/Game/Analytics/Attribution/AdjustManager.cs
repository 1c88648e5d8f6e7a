using System.Globalization;

namespace Studio.Game;

/// <summary>Reports revenue and milestones to the attribution partner, and receives from it which advert brought the player to the game.</summary>
public sealed partial class AdjustManager : IUpdateable
{
    private static readonly Logger _log = Logger.For<AdjustManager>();

    private AdAttribution? _attribution;
    private readonly AdvertisingIds _ids = new();
    private string _adId = "Unknown";

    public string AdId => _adId;

    public string InstallNetwork => _attribution?.Network ?? "Unknown";

    public string InstallCampaign => _attribution?.Campaign ?? "Unknown";

    public string GetAttributionCostCurrency() => _attribution?.CostCurrency ?? "Unknown";

    public float UpdateFrequencySeconds => 1;

    private static IAttributionPartner Partner => GameApp.Current.Attribution;

    public void Init()
    {
        Partner.Changed += OnAttributionChanged;
        Partner.Start(GameConstants.AdjustAndroidKey, !GameConstants.IsReleaseBuild);
        LogEvent(load_start);
        _adId = Partner.DeviceId;
        _attribution = Partner.Current;
        UpdateManager.Instance.Register(this);
    }

    /// <summary>Unsubscribes from the partner before the game restarts.</summary>
    public void TearDown() => Partner.Changed -= OnAttributionChanged;

    /// <summary>Passes on new attribution data as soon as the player's record and the services can take it.</summary>
    public void Update()
    {
        if (_attribution is { ClickLabel: { Length: > 0 } label } && GameState.Player is { } player && player.AdjustAttributionLabel != label)
        {
            UpdateAdjustLabelCommand.Create(label).Enqueue().WrapErrors();
        }

        if (_adId != "Unknown")
        {
            _ids.Update(_adId);
        }
    }

    /// <summary>Returns the cost of the install in US cents, or -1 if unknown.</summary>
    public int GetCPIPennies() => _attribution is { CostCurrency: "USD" } attribution ? attribution.CostPennies : -1;

    public void LogEvent(string token) => Partner.Track(token);

    /// <summary>Does nothing, since the service gets the ad revenue from each impression.</summary>
    public void LogAdsRevenue(double amount, string currency)
    {
    }

    public void LogAdImpression(AdInfo info) => Partner.TrackAdRevenue(info);

    public void LogPurchase(double amount, string currency, string transactionId)
    {
        _log.Info(string.Create(CultureInfo.InvariantCulture, $"Attributing {amount} {currency}"));
        Partner.Track(purchase, amount, currency, transactionId);
    }

    public void LogSubscriptionRevenue(double amount, string currency)
    {
        _log.Info(string.Create(CultureInfo.InvariantCulture, $"Attributing subs revenue {amount} {currency}"));
        Partner.Track(subscription_revenue, amount, currency);
    }

    /// <summary>Sends the player's variant of the partner's experiment to the service.</summary>
    public void LogExperiments() =>
        Partner.SetParameter("freecash", GameState.Player.GetExperimentVariant("freecash", 0).ToString(CultureInfo.InvariantCulture));

    /// <summary>Shows the device's tracking prompt, if it has one. Returns true if the player may be tracked.</summary>
    public Task<bool> DoATTPrompt() => Partner.AskToTrack();

    private void OnAttributionChanged(AdAttribution attribution)
    {
        _log.Info("Received new attribution data");
        _attribution = attribution;
        SendAttributionToAnalytics(attribution);
    }

    private void SendAttributionToAnalytics(AdAttribution attribution)
    {
        var analytics = ServiceLocator.Analytics;
        analytics.SetAttribution(attribution, _adId);
        Stats.Count(
            StatsAction.adjust_attribution_changed,
            (StatsProp.adgroup, attribution.AdGroup),
            (StatsProp.adid, _adId),
            (StatsProp.ad_campaign, attribution.Campaign),
            (StatsProp.ad_creative, attribution.Creative),
            (StatsProp.ad_network, attribution.Network),
            (StatsProp.clickLabel, attribution.ClickLabel),
            (StatsProp.trackerName, attribution.TrackerName),
            (StatsProp.trackerToken, attribution.TrackerToken),
            (StatsProp.cpi_currency, attribution.CostCurrency),
            (StatsProp.cpi_pennies, attribution.CostPennies));
        analytics.SetPlayerProperty("adjust_cpi_pennies", GetCPIPennies());
        analytics.SetPlayerProperty("adjust_cpi_currency", GetAttributionCostCurrency());
    }
}
