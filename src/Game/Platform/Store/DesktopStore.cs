namespace Studio.Game;

/// <summary>
/// A simulated store that takes no real money. It behaves like the store of a phone: it keeps its own ledger, and can refuse payments, delay them, or
/// be unavailable.
/// </summary>
public sealed class DesktopStore : IStore
{
    /// <summary>After this time, an unpaid product can be ordered again.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromDays(3);

    private readonly StoreLedger _ledger = new(Path.Combine(GameApp.Current.DataFolder, "store.json"));
    private readonly Dictionary<string, StoreProduct> _products = [];

    /// <summary>The result of the next payments.</summary>
    public StoreAnswer Answer { get; set; }

    public bool IsReachable { get; set; } = true;

    /// <summary>How long deferred payments take, or null if they never arrive.</summary>
    public TimeSpan? Delay { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>
    /// Asks the player to pay, charges them through the callback, and shows the result. Completes when the player closes the sheet.
    /// </summary>
    public Func<StoreProduct, StorePrice, Func<StoreAnswer>, Task> Ask { get; set; } = StoreSheet.Display;

    private static DateTime Now => GameTime.Now;

    public async Task<IReadOnlyList<StorePrice>> Connect(IReadOnlyList<StoreProduct> products)
    {
        await Reach();
        foreach (var product in products)
        {
            _products[product.Id] = product;
        }

        return products.Count > 0 ? [.. products.Select(GetPrice)] : throw new StoreException(StoreException.NoProductsAvailable);
    }

    public async Task<StorePurchase> Purchase(string productId, string account, string note)
    {
        await GameApp.Current.Waits.Lasting.Seconds(0.2);
        if (!_products.TryGetValue(productId, out var product))
        {
            throw new StoreException(StoreException.ProductUnavailable);
        }

        // The game doesn't report failed purchases, so the store's sheet shows the reason.
        var hindrance = FindHindrance(productId, account);
        product = product with { FreeDays = Math.Max(GetFreeDays(productId, account), FindPaidDays(productId, account, product.SubscriptionDays, ServiceLocator.Time.LatestTime)) };
        StoreAnswer? answer = null;
        StorePurchase? purchase = null;
        await Ask(product, GetPrice(product), () => (answer = hindrance ?? Charge(product, account, note, out purchase)).Value);
        return answer switch
        {
            null => throw new StoreException(StoreException.UserCancelled),
            StoreAnswer.Breaks => throw new StoreException(StoreException.PurchasingUnavailable),
            StoreAnswer.Declines => throw new StoreException(StoreException.PaymentDeclined),
            StoreAnswer.Defers when hindrance is null => throw new StoreException(StoreException.PaymentPending),
            _ => purchase ?? throw new StoreException(StoreException.ExistingPurchasePending),
        };
    }

    public IReadOnlyList<StorePurchase> GetUnfinished(string account) => !IsReachable
        ? []
        : [.. _ledger.Payments.Where(payment => payment.PaidOn <= Now && payment.Purchase.Account == account).Select(payment => payment.Purchase)];

    public void MarkDelivered(string transactionId)
    {
        int index = _ledger.Payments.FindIndex(payment => payment.Purchase.TransactionId == transactionId);
        if (index >= 0 && !_ledger.Payments[index].IsDelivered)
        {
            _ledger.Payments[index] = _ledger.Payments[index] with { IsDelivered = true };
            _ledger.Save();
        }
    }

    public void Finish(string transactionId)
    {
        if (_ledger.Payments.RemoveAll(payment => payment.Purchase.TransactionId == transactionId) > 0)
        {
            _ledger.Save();
        }
    }

    public int GetFreeDays(string productId, string account) =>
        _ledger.Subscriptions.Exists(s => s.ProductId == productId && s.Account == account) ? 0 : _products.GetValueOrDefault(productId)?.FreeDays ?? 0;

    public async Task<IReadOnlyList<StoreSubscription>> GetSubscriptions(string account, params IEnumerable<StoreSubscription> known)
    {
        await Reach();
        List<StoreSubscription> before = [.. _ledger.Subscriptions];
        foreach (var subscription in known)
        {
            int index = _ledger.Subscriptions.FindIndex(s => s.Id == subscription.Id);
            if (index < 0)
            {
                _ledger.Subscriptions.Add(subscription);
            }
            else
            {
                _ledger.Subscriptions[index] = _ledger.Subscriptions[index].Join(subscription);
            }
        }

        EndReplaced(account);
        if (!before.SequenceEqual(_ledger.Subscriptions))
        {
            _ledger.Save();
        }

        return [.. _ledger.Subscriptions.Where(subscription => subscription.Account == account && subscription.HasBegun(Now))];
    }

    public string? FindOrderedSubscription(string account) => _ledger.Subscriptions.Find(s => s.Account == account && IsPending(s))?.ProductId;

    public Task ShowSubscriptions(string account) => StoreSubscriptionsSheet.Display(
        [.. _ledger.Subscriptions.Where(subscription => subscription.Account == account && (subscription.IsActive(Now) || !subscription.HasBegun(Now)))], FindTitle, Cancel);

    public void MoveAccount(string from, string to)
    {
        for (int i = 0; i < _ledger.Payments.Count; i++)
        {
            if (_ledger.Payments[i] is { Purchase: var purchase } payment && purchase.Account == from)
            {
                _ledger.Payments[i] = payment with { Purchase = purchase with { Account = to } };
            }
        }

        for (int i = 0; i < _ledger.Subscriptions.Count; i++)
        {
            if (_ledger.Subscriptions[i] is var subscription && subscription.Account == from)
            {
                _ledger.Subscriptions[i] = subscription with { Account = to };
            }
        }

        _ledger.Save();
    }

    /// <summary>
    /// Cancels a subscription like the player does in the store: it stays active until the end of the paid period. An order that hasn't been paid yet
    /// is withdrawn.
    /// </summary>
    public void Cancel(string subscriptionId)
    {
        if (_ledger.Subscriptions.Find(subscription => subscription.Id == subscriptionId) is not { CancelledOn: null } cancelled)
        {
            return;
        }

        if (cancelled.HasBegun(Now))
        {
            End(cancelled);
        }
        else
        {
            _ledger.Subscriptions.Remove(cancelled);
        }

        _ledger.SaveOrUndo();
    }

    private static StorePrice GetPrice(StoreProduct product) => StorePrices.Get(product, SystemLocale.GetSystemLocale());

    private static bool IsAwaited(DateTime? orderedOn) => (Now - orderedOn)?.Duration() < _patience;

    private static bool IsPending(StoreSubscription subscription) => !subscription.HasBegun(Now) && IsAwaited(subscription.OrderedOn);

    private string GetGroup(string productId) => _products.GetValueOrDefault(productId)?.Group ?? "";

    private List<StoreSubscription> FindRenewed(string account) =>
        _ledger.Subscriptions.FindAll(s => s.Account == account && s.CancelledOn is null && s.HasBegun(Now) && GetGroup(s.ProductId).Length > 0);

    /// <summary>
    /// Ends the renewal of a subscription now. If the clock is before the subscription's start, it must be wrong, so the latest known time is used to
    /// avoid losing paid time.
    /// </summary>
    private void End(StoreSubscription subscription) => Replace(subscription, subscription with { CancelledOn = Now < subscription.StartedOn ? ServiceLocator.Time.LatestTime : Now });

    private void Replace(StoreSubscription before, StoreSubscription after) => _ledger.Subscriptions[_ledger.Subscriptions.IndexOf(before)] = after;

    /// <summary>
    /// Returns how many days are left on other plans of the same group that are at least as long and already paid. A new plan is first charged after
    /// these days.
    /// </summary>
    private int FindPaidDays(string productId, string account, int days, DateTime start, string id = "") => GetGroup(productId) is { Length: > 0 } group
        ? _ledger.Subscriptions.Where(s => s.Account == account && s.Id != id && s.Days >= days && s.HasBegun(Now) && GetGroup(s.ProductId) == group)
            .Select(s => (int)Math.Ceiling((s.GetEnd(s.CancelledOn ?? start) - start).TotalDays)).Append(0).Max()
        : 0;

    /// <summary>
    /// Keeps only the latest plan of each group renewing, even if the plans were bought on different devices or their payments were delayed.
    /// </summary>
    private void EndReplaced(string account)
    {
        foreach (var plans in FindRenewed(account).GroupBy(s => GetGroup(s.ProductId)))
        {
            var last = plans.OrderBy(plan => plan.StartedOn).ThenBy(plan => plan.Id, StringComparer.Ordinal).Last();
            foreach (var replaced in plans.Where(plan => plan != last))
            {
                Replace(replaced, replaced with { CancelledOn = last.StartedOn });
            }

            // A plan without free days was charged when it was bought, so its own first period follows the days that were already paid.
            int paidDays = FindPaidDays(last.ProductId, account, last.Days, last.StartedOn, last.Id);
            Replace(last, last with { FreeDays = last.FreeDays == 0 && paidDays > 0 ? paidDays + last.Days : Math.Max(last.FreeDays, paidDays) });
        }
    }

    private string FindTitle(StoreSubscription subscription) =>
        _products.TryGetValue(subscription.ProductId, out var product) ? product.Title : subscription.ProductId;

    /// <summary>Returns the reason why a payment can't be attempted, or null if it can.</summary>
    private StoreAnswer? FindHindrance(string productId, string account) =>
        !IsReachable ? StoreAnswer.Breaks
        : _ledger.Payments.Exists(payment => payment is { IsDelivered: false, Purchase: var purchase } && purchase.ProductId == productId && purchase.Account == account
            && (payment.PaidOn <= Now || IsAwaited(payment.OrderedOn))) ? StoreAnswer.Defers
        : _ledger.Subscriptions.Exists(s => s.Account == account && IsPending(s) && (s.ProductId == productId || GetGroup(s.ProductId) == GetGroup(productId))) ? StoreAnswer.Defers
        : _ledger.Subscriptions.Exists(s => s.ProductId == productId && s.Account == account && s.CancelledOn is null && s.HasBegun(Now)) ? StoreAnswer.IsOwned
        : null;

    private async Task Reach()
    {
        await GameApp.Current.Waits.Lasting.Seconds(0.2);
        if (!IsReachable)
        {
            throw new StoreException(StoreException.PurchasingUnavailable);
        }
    }

    /// <summary>
    /// Charges the player. The payment is saved before the player sees the confirmation, so that it can't be lost if the game is killed.
    /// </summary>
    private StoreAnswer Charge(StoreProduct product, string account, string note, out StorePurchase? purchase)
    {
        purchase = null;
        if (!IsReachable || Answer is not (StoreAnswer.Pays or StoreAnswer.Defers))
        {
            return IsReachable ? Answer : StoreAnswer.Breaks;
        }

        try
        {
            purchase = Book(product, account, note, isDeferred: Answer == StoreAnswer.Defers);
            return Answer;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            DiskTrouble.Report(e);
            return StoreAnswer.Breaks;
        }
    }

    private StorePurchase Book(StoreProduct product, string account, string note, bool isDeferred)
    {
        DateTime? orderedOn = isDeferred ? Now : null;
        DateTime? arrival = isDeferred ? Now + Delay : null;
        var purchase = new StorePurchase(Guid.NewGuid().ToString("N"), product.Id, account, note);
        if (product.SubscriptionDays == 0)
        {
            _ledger.Payments.Add(new(purchase, isDeferred ? arrival : DateTime.MinValue, OrderedOn: orderedOn));
        }
        else if (!isDeferred || arrival is not null)
        {
            // A subscription starts when it is paid. If the payment never arrives, nothing is recorded.
            if (!isDeferred)
            {
                // The new plan replaces all others of its group, whatever their dates.
                FindRenewed(account).FindAll(s => GetGroup(s.ProductId) == product.Group).ForEach(End);
            }

            _ledger.Subscriptions.Add(new(
                purchase.TransactionId, product.Id, account, arrival ?? ServiceLocator.Time.LatestTime, product.FreeDays, product.SubscriptionDays, OrderedOn: orderedOn));
        }

        _ledger.SaveOrUndo();
        return purchase;
    }
}
