using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>The game's own store, with a second book of every payment that there ever was. It can end the game at its own steps.</summary>
/// <param name="path">The file of the second book: a line with the note of each payment.</param>
/// <param name="reach">Told each moment.</param>
internal sealed class TrialStore(DesktopStore store, string path, Action<PurchaseMoment> reach) : IStore
{
    private readonly Dictionary<string, string> _paid = !File.Exists(path)
        ? []
        : File.ReadAllLines(path).Select(line => line.Split(' ')).Where(parts => parts.Length == 3).ToDictionary(parts => parts[0], parts => parts[1]);

    /// <summary>The notes of all payments.</summary>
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

    /// <summary>Before a payment is delivered it stands here: none can be forgotten, whenever the game was killed.</summary>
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

    /// <summary>Half a line has no end and counts for nothing.</summary>
    private void Remember(StorePurchase purchase)
    {
        if (_paid.TryAdd(purchase.TransactionId, purchase.Note))
        {
            File.AppendAllText(path, $"\n{purchase.TransactionId} {purchase.Note} .\n");
        }
    }
}
