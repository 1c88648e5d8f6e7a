namespace Studio.Game;

/// <summary>
/// A service that knows through which adverts players found the game. It receives player events, so that the publisher can see which adverts work.
/// </summary>
public interface IAttributionPartner
{
    event Action<AdAttribution>? Changed;

    AdAttribution? Current { get; }

    string DeviceId { get; }

    /// <param name="isSandbox">True to exclude the reported events from the statistics.</param>
    void Start(string appToken, bool isSandbox);

    /// <param name="amount">The amount that the player has paid.</param>
    /// <param name="currency">The currency of the amount.</param>
    /// <param name="transactionId">The store's id of the payment, so that it is only counted once.</param>
    void Track(string token, double amount = 0, string currency = "USD", string? transactionId = null);

    void TrackAdRevenue(AdInfo info);

    /// <summary>Shows the device's tracking permission prompt. Returns false on devices that don't ask.</summary>
    Task<bool> AskToTrack();

    /// <summary>Sets a parameter that is added to all later events.</summary>
    void SetParameter(string name, string value);
}
