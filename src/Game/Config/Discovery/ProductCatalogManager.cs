/*
 * Fetches the product catalog through ServiceDiscovery and keeps it in a dictionary by product ID.
 * When a reply arrives, Init replaces the catalog, looks up the app's own product in it and
 * publishes the results through GameState.ProductConfiguration. Without a reply, it returns
 * results whose LoadedSuccessfully is false and leaves that shared state and CurrentProduct as
 * they were.
 */
using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>Runs service discovery for this app and stores the company's products.</summary>
public sealed class ProductCatalogManager
{
    private Dictionary<long, ProductDetails> _loadedCatalog = [];

    /// <summary>The product that this app belongs to. Null before service discovery has found it.</summary>
    public ProductDetails? CurrentProduct { get; private set; }

    public ProductDetails? GetProductById(long id) => _loadedCatalog.GetValueOrDefault(id);

    public async Task<ProductInitializationResults> Init(long appId)
    {
        // Cleared before the await, so lookups return null while the request runs, and also
        // afterwards if it fails or throws.
        _loadedCatalog = [];
        var discovery = await ServiceDiscovery.Discover(
            appId,
            fullCatalog: true,
            includeInstruments: true,
            includeAds: true,
            includeMOTDs: true,
            includeXpromo: true,
            includeRC: true,
            includeAdsPlatform: true);
        if (discovery.Response is not { } reply)
        {
            return new ProductInitializationResults { IsCertificateExpired = discovery.IsCertificateExpired };
        }

        _loadedCatalog = new Dictionary<long, ProductDetails>(reply.FullCatalog?.Products ?? []);
        // Null if the reply has no app details or if its catalog lacks the product ID.
        var product = reply.AppDetails is { } app ? GetProductById(app.ProductId) : null;
        // Keeps the product of an earlier run if this reply doesn't resolve one, even though the
        // returned ProductDetails is null then.
        CurrentProduct = product ?? CurrentProduct;
        return GameState.ProductConfiguration = new ProductInitializationResults
        {
            LoadedSuccessfully = true,
            AppDetails = reply.AppDetails,
            ProductDetails = product,
            GeoIpInformation = reply.GeoIpInformation,
            CatalogSizeLoaded = _loadedCatalog.Count,
            CurrentTimeNano = reply.CurrentTimeNano,
            IsGeoRestricted = reply.IsGeoRestricted,
            InstrumentationPayload = reply.InstrumentsConfiguration,
            AdsConfigPayload = reply.AdsConfiguration,
            AdsPlatformConfigPayload = reply.AdsPlatformConfiguration,
            MOTDsPayload = reply.MotdsConfiguration,
            XPromosPayload = reply.XPromosConfiguration,
            UniversalGameConfig = reply.UniversalGameConfig,
            RemoteConfiguration = reply.RemoteConfig,
            Experiments = reply.Experiments,
        };
    }
}
