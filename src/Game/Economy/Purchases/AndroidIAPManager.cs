/*
 * Answers the store's interface with fixed results that report failure or emptiness. Callers get
 * completed tasks, so awaiting them doesn't block, and Init only adds a log entry.
 */
namespace Studio.Game;

/// <summary>The store of the device. It is not connected yet, so nothing can be bought.</summary>
public sealed class AndroidIAPManager : IIAPManager
{
    private static readonly Logger _log = Logger.For<AndroidIAPManager>();

    public void PreInit()
    {
    }

    public Task<bool> Init()
    {
        _log.Info("The store is not connected yet");
        return Task.FromResult(false);
    }

    public bool HasCompletedLoading => false;

    /// <summary>
    /// Already completed with false, so code that waits for loading goes on immediately.
    /// </summary>
    public Task<bool> CompletionPromise => Task.FromResult(false);

    /// <summary>
    /// Reports the failure through ErrorReason instead of throwing.
    /// </summary>
    public Task<PurchaseResult> PurchaseConsumable(EntityTemplate et, string location, List<Grant>? purchaseGrants = null) =>
        Task.FromResult(new PurchaseResult { ErrorReason = "PurchasingUnavailable" });

    public Task<bool> PurchaseSubscription(EntityTemplate et, string location) => Task.FromResult(false);

    public EntityTemplate? GetPurchaseableItem(int entityTemplateId) => null;

    public List<EntityTemplate> GetPurchaseableSubscriptions(string groupId) => [];

    public Task<bool> RecoverPurchases() => Task.FromResult(false);
}
