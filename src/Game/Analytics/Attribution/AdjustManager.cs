using System.Globalization;

namespace Studio.Game;

/// <summary>Tells the attribution partner what earns money, and the game by which advert the player came.</summary>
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

    /// <summary>Lets go of the partner, before the game starts anew.</summary>
    public void TearDown() => Partner.Changed -= OnAttributionChanged;

    /// <summary>Hands what is new about the player's origin to those who could not take it before.</summary>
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

    /// <summary>What the install cost in US cents; -1 when that is unknown.</summary>
    public int GetCPIPennies() => _attribution is { CostCurrency: "USD" } attribution ? attribution.CostPennies : -1;

    public void LogEvent(string token) => Partner.Track(token);

    /// <summary>The service takes the revenue of adverts from each impression.</summary>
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

    /// <summary>Tells the service the player's variant of the partner's experiment.</summary>
    public void LogExperiments() =>
        Partner.SetParameter("freecash", GameState.Player.GetExperimentVariant("freecash", 0).ToString(CultureInfo.InvariantCulture));

    /// <summary>Lets the device ask whether the player may be tracked; true when he may. Most devices don't ask.</summary>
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
