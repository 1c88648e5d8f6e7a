namespace Studio.Game;

/// <summary>
/// The mediation service that sells the game's ad impressions to ad networks. Calls never return results directly; everything is reported through
/// <see cref="Noticed"/>.
/// </summary>
public interface IAdNetwork
{
    /// <summary>Raised when adverts can be loaded.</summary>
    event Action? Started;

    event Action<AdNotice>? Noticed;

    string Version { get; }

    /// <summary>The participating ad networks and the versions of their adapters.</summary>
    IReadOnlyDictionary<string, string> Adapters { get; }

    /// <summary>The player's country as detected by the service, as a two-letter code.</summary>
    string CountryCode { get; }

    bool IsVerbose { set; }

    bool IsMuted { set; }

    /// <summary>True if the player allows adverts to track them across apps.</summary>
    bool AllowsTracking { set; }

    /// <param name="adUnitIds">The ad units that will be used, or null for all.</param>
    void Start(string key, string userId, IReadOnlyList<string>? adUnitIds);

    /// <summary>Stops all communication with the ad networks until the next start.</summary>
    void Stop();

    void Load(AdFormat format, string adUnitId);

    bool IsReady(AdFormat format, string adUnitId);

    /// <summary>Shows a full-screen advert that has loaded.</summary>
    void Show(AdFormat format, string adUnitId);

    /// <summary>Creates a banner or medium rectangle, which is hidden at first.</summary>
    void CreateView(AdFormat format, string adUnitId, AdPosition position);

    void SetViewColor(AdFormat format, string adUnitId, SkiaSharp.SKColor color);

    void ShowView(AdFormat format, string adUnitId);

    void HideView(AdFormat format, string adUnitId);

    void DestroyView(AdFormat format, string adUnitId);

    /// <summary>Keeps the current advert of a view. Otherwise it is replaced regularly.</summary>
    void StopRefresh(AdFormat format, string adUnitId);

    /// <summary>Attaches data, such as a bid, to the next auction of an ad unit.</summary>
    void SetExtra(AdFormat format, string adUnitId, string name, object value);

    /// <summary>Reports a player event, which the service uses to select adverts.</summary>
    void Track(string name, IReadOnlyDictionary<string, string> data);

    /// <summary>Returns whether the player gave consent to a provider, or null if they weren't asked.</summary>
    bool? GetAdditionalConsent(int providerId);

    /// <summary>Restricts data processing to the legal minimum, for an ad network that the player has refused.</summary>
    void LimitDataUse();

    void ShowMediationDebugger();

    void ShowCreativeDebugger();
}
