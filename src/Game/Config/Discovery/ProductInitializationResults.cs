using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>What service discovery told, for the steps of the start and for the remote configuration.</summary>
public sealed record ProductInitializationResults
{
    public bool LoadedSuccessfully { get; init; }

    /// <summary>Why nothing was told: whoever runs the services must renew it.</summary>
    public bool IsCertificateExpired { get; init; }

    public AppDetails? AppDetails { get; init; }

    /// <summary>The product that this app belongs to.</summary>
    public ProductDetails? ProductDetails { get; init; }

    public GeoIpInformation? GeoIpInformation { get; init; }

    public int CatalogSizeLoaded { get; init; }

    /// <summary>The services' clock, in nanoseconds since 1970.</summary>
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
