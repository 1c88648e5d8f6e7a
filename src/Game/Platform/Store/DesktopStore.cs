namespace Studio.Game;

/// <summary>
/// A store in which no real money is taken. To the game it behaves like a phone's: its book is its own, and it can refuse, be
/// slow, or be away.
/// </summary>
public sealed class DesktopStore : IStore
{
    /// <summary>What hasn't been paid by then may be ordered again.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromDays(3);

    private readonly StoreLedger _ledger = new(Path.Combine(GameApp.Current.DataFolder, "store.json"));
    private readonly Dictionary<string, StoreProduct> _products = [];

    /// <summary>What comes of the next payments.</summary>
    public StoreAnswer Answer { get; set; }

    public bool IsReachable { get; set; } = true;

    /// <summary>How long a payment takes that is not made at once; null for ever.</summary>
    public TimeSpan? Delay { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>Asks the player to pay. It tells them itself what came of it.</summary>
    public Func<StoreProduct, StorePrice, Func<StoreAnswer>, Task<StoreAnswer?>> Ask { get; set; } = StoreSheet.Display;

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

        // The game says nothing when a purchase fails, so the sheet does, whatever the reason.
        var hindrance = FindHindrance(productId, account);
        var answer = await Ask(product with { FreeDays = GetFreeDays(productId, account) }, GetPrice(product), () => hindrance ?? (IsReachable ? Answer : StoreAnswer.Breaks));
        if (answer is not null && hindrance is not null)
        {
            throw new StoreException(hindrance == StoreAnswer.Breaks ? StoreException.PurchasingUnavailable : StoreException.ExistingPurchasePending);
        }

        return answer switch
        {
            StoreAnswer.Pays => Pay(product, account, note),
            StoreAnswer.Declines => throw new StoreException(StoreException.PaymentDeclined),
            StoreAnswer.Defers => Defer(product, account, note),
            StoreAnswer.Breaks => throw new StoreException(StoreException.PurchasingUnavailable),
            _ => throw new StoreException(StoreException.UserCancelled),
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

    public bool IsSubscriptionPending(string account) => _ledger.Subscriptions.Exists(s => s.Account == account && IsPending(s));

    public Task ShowSubscriptions(string account) => StoreSubscriptionsSheet.Display(
        [.. _ledger.Subscriptions.Where(subscription => subscription.Account == account && subscription.IsActive(Now))], FindTitle, Cancel);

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

    /// <summary>Ends a subscription as the player does at the store: it runs on as long as it is paid.</summary>
    public void Cancel(string subscriptionId)
    {
        int index = _ledger.Subscriptions.FindIndex(subscription => subscription.Id == subscriptionId);
        if (index >= 0 && _ledger.Subscriptions[index].CancelledOn is null)
        {
            _ledger.Subscriptions[index] = _ledger.Subscriptions[index] with { CancelledOn = ServiceLocator.Time.LatestTime };
            _ledger.Save();
        }
    }

    private static StorePrice GetPrice(StoreProduct product) => StorePrices.Get(product, SystemLocale.GetSystemLocale());

    private static bool IsAwaited(DateTime? orderedOn) => (Now - orderedOn)?.Duration() < _patience;

    private static bool IsPending(StoreSubscription subscription) => !subscription.HasBegun(Now) && IsAwaited(subscription.OrderedOn);

    private string GetGroup(string productId) => _products.GetValueOrDefault(productId)?.Group ?? "";

    private List<StoreSubscription> FindRenewed(string account) =>
        _ledger.Subscriptions.FindAll(s => s.Account == account && s.CancelledOn is null && s.HasBegun(Now) && GetGroup(s.ProductId).Length > 0);

    private void End(StoreSubscription subscription, DateTime time) =>
        _ledger.Subscriptions[_ledger.Subscriptions.IndexOf(subscription)] = subscription with { CancelledOn = time };

    /// <summary>Of a group only the plan is renewed that was paid for last, on whatever device and however long the money took.</summary>
    private void EndReplaced(string account)
    {
        foreach (var plans in FindRenewed(account).GroupBy(s => GetGroup(s.ProductId)))
        {
            var last = plans.OrderBy(plan => plan.StartedOn).ThenBy(plan => plan.Id, StringComparer.Ordinal).Last();
            foreach (var replaced in plans.Where(plan => plan != last))
            {
                End(replaced, last.StartedOn);
            }
        }
    }

    private string FindTitle(StoreSubscription subscription) =>
        _products.TryGetValue(subscription.ProductId, out var product) ? product.Title : subscription.ProductId;

    /// <summary>What comes of a payment before it is even tried.</summary>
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

    /// <param name="arrival">When the money comes that doesn't come at once; null for never.</param>
    private StorePurchase Pay(StoreProduct product, string account, string note, bool isDeferred = false, DateTime? arrival = null)
    {
        DateTime? orderedOn = isDeferred ? Now : null;
        var purchase = new StorePurchase(Guid.NewGuid().ToString("N"), product.Id, account, note);
        if (product.SubscriptionDays > 0)
        {
            if (!isDeferred)
            {
                // Whatever dates the others have, this one is the last.
                FindRenewed(account).FindAll(s => GetGroup(s.ProductId) == product.Group).ForEach(replaced => End(replaced, ServiceLocator.Time.LatestTime));
            }

            _ledger.Subscriptions.Add(new(
                purchase.TransactionId, product.Id, account, arrival ?? ServiceLocator.Time.LatestTime, GetFreeDays(product.Id, account), product.SubscriptionDays, OrderedOn: orderedOn));
        }
        else
        {
            _ledger.Payments.Add(new(purchase, isDeferred ? arrival : DateTime.MinValue, OrderedOn: orderedOn));
        }

        _ledger.Save();
        return purchase;
    }

    private StorePurchase Defer(StoreProduct product, string account, string note)
    {
        // A subscription begins when it is paid. One that never is leaves no trace.
        if (product.SubscriptionDays == 0 || Delay is not null)
        {
            Pay(product, account, note, isDeferred: true, Now + Delay);
        }

        throw new StoreException(StoreException.PaymentPending);
    }
}
