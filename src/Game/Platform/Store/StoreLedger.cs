using System.Text.Json;

namespace Studio.Game;

/// <summary>The store's own book. It outlives the game and its records.</summary>
internal sealed class StoreLedger
{
    private static readonly Logger _log = Logger.For<StoreLedger>();
    private readonly string _path;

    public StoreLedger(string path)
    {
        _path = path;
        // Who wants to buy asks the store again, while others play.
        if (GameFile.Read(path, seconds: 0.5) is not { } book)
        {
            return;
        }

        try
        {
            (Payments, Subscriptions) = JsonSerializer.Deserialize<Pages>(book) ?? new([], []);
        }
        catch (JsonException e)
        {
            _log.Error($"The store's book makes no sense and begins anew; the old one is kept: {e.Message}");
            GameFile.SetAside(path);
        }
    }

    /// <summary>What was bought and not finished.</summary>
    public List<Payment> Payments { get; } = [];

    public List<StoreSubscription> Subscriptions { get; } = [];

    public void Save() => GameFile.WriteWhole(_path, JsonSerializer.SerializeToUtf8Bytes(new Pages(Payments, Subscriptions)));

    /// <param name="PaidOn">When the money comes; null for never. What was paid at once has the earliest date: it waits for none, whatever the clock said.</param>
    /// <param name="IsDelivered">The buyer has the goods, and can buy them again.</param>
    /// <param name="OrderedOn">When it was ordered, where the money comes later.</param>
    public sealed record Payment(StorePurchase Purchase, DateTime? PaidOn, bool IsDelivered = false, DateTime? OrderedOn = null);

    private sealed record Pages(List<Payment> Payments, List<StoreSubscription> Subscriptions);
}
