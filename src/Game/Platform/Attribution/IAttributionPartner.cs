namespace Studio.Game;

/// <summary>Knows by which advert players came, and learns what they do, so that its customers pay for adverts that work.</summary>
public interface IAttributionPartner
{
    event Action<AdAttribution>? Changed;

    AdAttribution? Current { get; }

    string DeviceId { get; }

    /// <param name="isSandbox">Nobody counts what comes.</param>
    void Start(string appToken, bool isSandbox);

    /// <param name="amount">What the player has paid.</param>
    /// <param name="currency">In which money.</param>
    /// <param name="transactionId">The store's name for the payment, which counts once.</param>
    void Track(string token, double amount = 0, string currency = "USD", string? transactionId = null);

    void TrackAdRevenue(AdInfo info);

    /// <summary>Lets the device ask whether the player may be tracked; false where it doesn't ask.</summary>
    Task<bool> AskToTrack();

    /// <summary>Goes with all that is told from now on.</summary>
    void SetParameter(string name, string value);
}
