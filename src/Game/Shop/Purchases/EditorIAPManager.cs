/*
 * Replaces the store's payment with a confirmation dialog, but grants products through real player
 * commands. Init fills the catalog from the player's templates, waits, and then completes
 * CompletionPromise. Both purchase methods ask first, enqueue their command, and raise the
 * purchase event only if it succeeded.
 */
namespace Studio.Game;

/// <summary>Simulates purchases at list prices without a store, for previews of the game.</summary>
public sealed class EditorIAPManager : IIAPManager
{
    private static readonly Logger _log = Logger.For<EditorIAPManager>();
    /// <summary>
    /// Init replaces this source, so take CompletionPromise after Init has begun to wait for that
    /// load.
    /// </summary>
    private TaskCompletionSource<bool> _loaded = new();
    private List<EntityTemplate> _loadedCatalog = [];

    public bool HasCompletedLoading { get; private set; }

    public Task<bool> CompletionPromise => _loaded.Task;

    public void PreInit()
    {
    }

    public async Task<bool> Init()
    {
        _log.Info("Init Editor IAP");
        _loaded = new();
        // Templates without Iap are dropped here, which lets the code below read Components.Iap of
        // catalog entries without a null check.
        _loadedCatalog = GameState.Player.GetEntityTemplatesByTag(EntityTag.Iap, includeAbstract: false).FindAll(et => et.Components?.Iap is not null);
        _loadedCatalog.ForEach(et => et.Components.Iap.DoDefaultAssignment(ET.GetName(et.EntityTemplateId)));
        // The catalog can already be searched during this wait of about 2.5 to 4 seconds, but
        // HasCompletedLoading stays false unless CompleteLoading is called early.
        await GameApp.Current.Waits.Milliseconds(GameApp.Current.Random.Next(2500, 4000));
        CompleteLoading();
        return true;
    }

    /// <summary>Makes the prices available immediately.</summary>
    public void CompleteLoading()
    {
        HasCompletedLoading = true;
        Stats.Count(StatsAction.iap_catalog_loaded);
        // An early call may be followed by the one in Init. SetResult would throw the second time.
        _loaded.TrySetResult(true);
    }

    public async Task<PurchaseResult> PurchaseConsumable(
        EntityTemplate et, string location, List<Grant>? purchaseGrants = null, PurchaseOrder? order = null)
    {
        if (!await Ask(et))
        {
            return new() { ErrorReason = PurchaseResult.UserCancelled };
        }

        // No transaction id is passed, so the command skips its duplicate check and the same
        // product can be bought repeatedly.
        var result = await ApplyTrustedPurchaseCommand.Create(et.EntityTemplateId, logGrants: true, purchaseGrants).Enqueue();
        if (!result.Successful)
        {
            return new() { ErrorReason = "GrantFailed" };
        }

        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { IapPurchase = new() { IsSubscription = false } });
        return new() { Successful = true, Grants = [.. result.GenericGrantsCommandResult.Grants] };
    }

    public async Task<bool> PurchaseSubscription(EntityTemplate et, string location)
    {
        if (!await Ask(et))
        {
            return false;
        }

        // NativeDuration counts days, so 7 ends the subscription a week from the current game
        // time.
        var end = GameTime.Now.AddDays(et.Components.Iap.NativeDuration);
        var result = await ActivateSubscriptionCommand.Create(et.EntityTemplateId, end, "", Guid.NewGuid().ToString("N")).Enqueue();
        if (result.Successful)
        {
            ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { IapPurchase = new() { IsSubscription = true } });
        }

        return result.Successful;
    }

    /// <summary>
    /// Returns null for unknown ids, and for all ids until Init has filled the catalog.
    /// </summary>
    public EntityTemplate? GetPurchaseableItem(int entityTemplateId) => _loadedCatalog.Find(et => et.EntityTemplateId == entityTemplateId);

    public List<EntityTemplate> GetPurchaseableSubscriptions(string groupId) =>
        _loadedCatalog.FindAll(et => et.Components.Iap.SubscriptionGroupId == groupId);

    public EntityTemplate? FindOrderedSubscription() => null;

    public Task<bool> RecoverPurchases() => Task.FromResult(true);

    public Task ManageSubscriptions() => Task.CompletedTask;

    private static Task<bool> Ask(EntityTemplate et) => ConfirmDialog.DisplayAsync(
        ConfirmDisposition.Neutral, "Native Shop Editor Prompt", $"Buy {ET.GetName(et.EntityTemplateId)}?", systemLayer: true);
}
