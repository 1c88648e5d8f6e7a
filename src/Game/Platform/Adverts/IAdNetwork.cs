namespace Studio.Game;

/// <summary>
/// The service that sells the game's showings to networks of adverts. It never answers inside the call that asks: all that happens is told
/// by <see cref="Noticed"/>.
/// </summary>
public interface IAdNetwork
{
    /// <summary>Adverts can be loaded from now on.</summary>
    event Action? Started;

    event Action<AdNotice>? Noticed;

    string Version { get; }

    /// <summary>Each network that takes part, with the version of its part.</summary>
    IReadOnlyDictionary<string, string> Adapters { get; }

    /// <summary>Where the service believes the player to be, as two letters.</summary>
    string CountryCode { get; }

    bool IsVerbose { set; }

    bool IsMuted { set; }

    /// <summary>The player lets adverts follow him through other apps.</summary>
    bool AllowsTracking { set; }

    /// <param name="adUnitIds">The units that will be used; null for all.</param>
    void Start(string key, string userId, IReadOnlyList<string>? adUnitIds);

    /// <summary>Ends all dealings with the networks, until the next start.</summary>
    void Stop();

    void Load(AdFormat format, string adUnitId);

    bool IsReady(AdFormat format, string adUnitId);

    /// <summary>Shows a full-screen advert that is ready.</summary>
    void Show(AdFormat format, string adUnitId);

    /// <summary>Makes a banner or medium rectangle, unseen at first.</summary>
    void CreateView(AdFormat format, string adUnitId, AdPosition position);

    void SetViewColor(AdFormat format, string adUnitId, SkiaSharp.SKColor color);

    void ShowView(AdFormat format, string adUnitId);

    void HideView(AdFormat format, string adUnitId);

    void DestroyView(AdFormat format, string adUnitId);

    /// <summary>Keeps a view's advert as it is; else another one comes from time to time.</summary>
    void StopRefresh(AdFormat format, string adUnitId);

    /// <summary>Attaches something to the next auction of a unit, such as a bid.</summary>
    void SetExtra(AdFormat format, string adUnitId, string name, object value);

    /// <summary>Tells the service what the player does, by which it picks adverts.</summary>
    void Track(string name, IReadOnlyDictionary<string, string> data);

    /// <summary>Whether the player lets a provider know him; null when nobody has asked.</summary>
    bool? GetAdditionalConsent(int providerId);

    /// <summary>Lets a network that the player has refused know as little as the law asks for.</summary>
    void LimitDataUse();

    void ShowMediationDebugger();

    void ShowCreativeDebugger();
}
