using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>The results of service discovery, used by the steps of the game's start and by the remote configuration.</summary>
public sealed record ProductInitializationResults
{
    public bool LoadedSuccessfully { get; init; }

    /// <summary>True if discovery failed because the certificate of the services has expired. Their operator must renew it.</summary>
    public bool IsCertificateExpired { get; init; }

    public AppDetails? AppDetails { get; init; }

    /// <summary>The product that this app belongs to.</summary>
    public ProductDetails? ProductDetails { get; init; }

    public GeoIpInformation? GeoIpInformation { get; init; }

    public int CatalogSizeLoaded { get; init; }

    /// <summary>The time of the services, in nanoseconds since 1970.</summary>
    public string? CurrentTimeNano { get; init; }

    public bool IsGeoRestricted { get; init; }

    public string? InstrumentationPayload { get; init; }

    public string? AdsConfigPayload { get; init; }

    public string? AdsPlatformConfigPayload { get; init; }

    public string? MOTDsPayload { get; init; }

    public string? XPromosPayload { get; init; }

    public string? UniversalGameConfig { get; init; }

    public IDictionary<string, RemoteConfigurationInstance> RemoteConfiguration { get; init; } =
        new Dictionary<string, RemoteConfigurationInstance>();

    public IDictionary<string, ExperimentConfiguration> Experiments { get; init; } = new Dictionary<string, ExperimentConfiguration>();
}
