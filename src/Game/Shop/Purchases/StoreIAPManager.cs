namespace Studio.Game;

/// <summary>
/// Sells products through the device's store. Each payment is granted only once, and only to the account that made it. It is granted, saved to the
/// cloud, and only then finished at the store, which delivers it again until then.
/// </summary>
/// <param name="platformKey">The key of the platform in the products' bindings.</param>
/// <param name="name">The name of the platform in logs.</param>
public abstract partial class StoreIAPManager(string platformKey, string name) : IIAPManager, IUpdateable
{
    private const int SecondsBetweenLateRetries = 20;
    private static readonly Logger _log = Logger.For<StoreIAPManager>();

    private readonly Dictionary<string, List<EntityTemplate>> _nativeMapping = [];
    private readonly Dictionary<int, StorePrice> _prices = [];
    private TaskCompletionSource<bool> _initPromise = new();
    private List<EntityTemplate> _loadedCatalog = [];

    public bool HasCompletedLoading { get; private set; }

    public Task<bool> CompletionPromise => _initPromise.Task;

    /// <summary>The number of quick retries if the store can't be reached.</summary>
    protected virtual int Retries => 0;

    private static IStore Store => GameApp.Current.Store;

    private static string Account => GameState.Player.Id.ToString(System.Globalization.CultureInfo.InvariantCulture);

    public void PreInit()
    {
    }

    public Task<bool> Init()
    {
        _initPromise = new();
        _nativeMapping.Clear();
        _prices.Clear();
        var catalog = GameState.Player.GetEntityTemplatesByTag(EntityTag.Iap, includeAbstract: false);
        _log.Info($"Full catalog contains {catalog.Count} SKUs");
        _loadedCatalog = [.. catalog.Where(Bind)];
        Connect().WrapErrors();
        return _initPromise.Task;
    }

    public EntityTemplate? GetPurchaseableItem(int entityTemplateId) => _loadedCatalog.Find(et => et.EntityTemplateId == entityTemplateId);

    public EntityTemplate? FindOrderedSubscription() =>
        HasCompletedLoading && Store.FindOrderedSubscription(Account) is { } id ? _nativeMapping.GetValueOrDefault(id)?[0] : null;

    public List<EntityTemplate> GetPurchaseableSubscriptions(string groupId) =>
        _loadedCatalog.FindAll(et => et.Components.Iap.SubscriptionGroupId == groupId);

    private static StoreProduct ToProduct(string id, EntityTemplate et)
    {
        var iap = et.Components.Iap;
        string title = iap.LocKeys?.Title is { Length: > 0 } key ? Loc.alize(LocalizationSheet.Shop, key) : GameConstants.AppDisplayName;
        return new(id, title, et.Components.Asset?.Icon?.Path ?? "", iap.MsrpPennies, Math.Max(iap.SubscriptionDurationDays, 0), iap.FreePromotionDurationDays);
    }

    /// <summary>Registers a template with the store. Templates with the same binding share a store product.</summary>
    private bool Bind(EntityTemplate et)
    {
        string etName = ET.GetName(et.EntityTemplateId);
        if (et.Components?.Iap is not { } iap)
        {
            _log.Error($"Unknown entity template {etName}");
            return false;
        }

        if (!iap.NativeBindings.TryGetValue(platformKey, out string? binding))
        {
            _log.Info($"{etName} was not native for platform {platformKey}");
            return false;
        }

        iap.DoDefaultAssignment(etName);
        string id = $"{GameApp.Current.Settings.BundleName}.{binding}";
        (_nativeMapping.TryGetValue(id, out var sharing) ? sharing : _nativeMapping[id] = []).Add(et);
        return true;
    }

    /// <summary>
    /// Connects to the store. If it is unavailable, retries quickly a few times and then at longer intervals, so that prices appear as soon as it is
    /// back.
    /// </summary>
    private async Task Connect()
    {
        for (int failures = 0; ServiceLocator.IapManager == this; failures++)
        {
            try
            {
                foreach (var price in await Store.Connect([.. _nativeMapping.Select(pair => ToProduct(pair.Key, pair.Value[0]) with { Group = pair.Value[0].Components.Iap.SubscriptionGroupId })]).UntilRestart())
                {
                    Bind(price);
                }

                ReadFreeDays();
                Stats.Count(StatsAction.iap_catalog_loaded);
                HasCompletedLoading = true;
                _initPromise.TrySetResult(true);
                UpdateManager.Instance.Register(this);
                return;
            }
            catch (StoreException e)
            {
                _log.Info($"Failed to init {name} IAP Manager {e.Reason}");
                if (e.Reason == StoreException.NoProductsAvailable)
                {
                    Stats.Count(StatsAction.iap_catalog_failed, (StatsProp.error, e.Reason), (StatsProp.error_details, e.Message));
                    _initPromise.TrySetResult(true);
                    return;
                }
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // This store keeps its ledger in a file, which may be locked by another program.
                _log.Warn($"The store can't open: {e.Message}");
            }

            if (failures >= Retries)
            {
                _initPromise.TrySetResult(false);
            }

            await GameApp.Current.Waits.Seconds(failures < Retries ? 1 : SecondsBetweenLateRetries);
        }
    }

    /// <summary>Updates the free trial periods, so that offers only mention those that the account can still use.</summary>
    private void ReadFreeDays()
    {
        foreach (var (id, templates) in _nativeMapping)
        {
            templates.ForEach(et => et.Components.Iap.NativePromotionDuration = Store.GetFreeDays(id, Account));
        }
    }

    private void Bind(StorePrice price)
    {
        if (!_nativeMapping.TryGetValue(price.ProductId, out var templates))
        {
            _log.Info($"Unknown native sku {price.ProductId}");
            return;
        }

        foreach (var et in templates)
        {
            var iap = et.Components.Iap;
            iap.LocalizedPrice = price.Text;
            iap.LocalCurrency = price.Currency;
            iap.LocalizedPriceRaw = price.Amount;
            iap.NativeProductId = price.ProductId;
            _prices[et.EntityTemplateId] = price;
        }
    }
}
