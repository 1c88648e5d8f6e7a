namespace Studio.Game;

/// <summary>
/// Tells the attribution service what earns money, and the game where its install came from. No service is connected yet: the
/// install's origin stays unknown, and events only reach <see cref="EventLogged"/>.
/// </summary>
public sealed partial class AdjustManager
{
    public event Action<string>? EventLogged;

    /// <summary>Hears of each payment: the amount, its currency and the store's name for it.</summary>
    public event Action<double, string, string>? PurchaseLogged;

    public string InstallNetwork => "Unknown";

    public string InstallCampaign => "Unknown";

    /// <summary>The player was paid for installing the game.</summary>
    public bool IsIncentivized => false;

    public bool IsGreatPlayIncentivized => false;

    /// <summary>What the install cost in US cents; -1 when that is unknown.</summary>
    public int GetCPIPennies() => -1;

    public void LogEvent(string token) => EventLogged?.Invoke(token);

    /// <summary>The service takes the revenue of adverts from each impression.</summary>
    public void LogAdsRevenue(double amount, string currency)
    {
    }

    public void LogPurchase(double amount, string currency, string transactionId) => PurchaseLogged?.Invoke(amount, currency, transactionId);

    public void LogSubscriptionRevenue(double amount, string currency) => LogEvent("");

    public void Init()
    {
    }

    /// <summary>Tells the service the player's variant of the partner's experiment.</summary>
    public void LogExperiments()
    {
    }
}
