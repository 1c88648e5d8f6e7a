using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>The game's own store, with a separate log of every payment that was ever made. It can kill the game at each step of a purchase.</summary>
/// <param name="path">The log file, with one line per payment.</param>
/// <param name="reach">Called at each step of a purchase.</param>
internal sealed class TrialStore(DesktopStore store, string path, Action<PurchaseMoment> reach) : IStore
{
    private readonly Dictionary<string, string> _paid = !File.Exists(path)
        ? []
        : File.ReadAllLines(path).Select(line => line.Split(' ')).Where(parts => parts.Length == 3).ToDictionary(parts => parts[0], parts => parts[1]);

    /// <summary>The notes that the game has attached to its payments.</summary>
    public IEnumerable<string> PaidNotes => _paid.Values;

    public Task<IReadOnlyList<StorePrice>> Connect(IReadOnlyList<StoreProduct> products) => store.Connect(products);

    public async Task<StorePurchase> Purchase(string productId, string account, string note)
    {
        reach(PurchaseMoment.Tapped);
        var purchase = await store.Purchase(productId, account, note);
        if (note.Length > 0)
        {
            Remember(purchase);
        }

        reach(PurchaseMoment.Paid);
        return purchase;
    }

    /// <summary>Payments are logged here before they are delivered, so none is missing from the log, whenever the game is killed.</summary>
    public IReadOnlyList<StorePurchase> GetUnfinished(string account)
    {
        var unfinished = store.GetUnfinished(account);
        foreach (var purchase in unfinished)
        {
            Remember(purchase);
        }

        return unfinished;
    }

    public void MarkDelivered(string transactionId) => store.MarkDelivered(transactionId);

    public void Finish(string transactionId)
    {
        reach(PurchaseMoment.Saved);
        store.Finish(transactionId);
        reach(PurchaseMoment.Finished);
    }

    public int GetFreeDays(string productId, string account) => store.GetFreeDays(productId, account);

    public Task<IReadOnlyList<StoreSubscription>> GetSubscriptions(string account, params IEnumerable<StoreSubscription> known) => store.GetSubscriptions(account, known);

    public string? FindOrderedSubscription(string account) => store.FindOrderedSubscription(account);

    public Task ShowSubscriptions(string account) => store.ShowSubscriptions(account);

    public void MoveAccount(string from, string to) => store.MoveAccount(from, to);

    /// <summary>Each line ends with a dot, so that a truncated line is ignored.</summary>
    private void Remember(StorePurchase purchase)
    {
        if (_paid.TryAdd(purchase.TransactionId, purchase.Note))
        {
            File.AppendAllText(path, $"\n{purchase.TransactionId} {purchase.Note} .\n");
        }
    }
}
