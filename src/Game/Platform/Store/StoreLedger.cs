using System.Text.Json;

namespace Studio.Game;

/// <summary>The store's own book. It outlives the game and its records.</summary>
internal sealed class StoreLedger
{
    private static readonly Logger _log = Logger.For<StoreLedger>();
    private readonly string _path;
    private Pages _saved = new([], []);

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
            _saved = new([.. Payments], [.. Subscriptions]);
        }
        catch (JsonException e)
        {
            _log.Error($"The store's book makes no sense and begins anew; the old one is kept: {e.Message}");
            GameFile.SetAside(path);
        }
    }

    /// <summary>What was bought and not finished.</summary>
    public List<Payment> Payments { get; private set; } = [];

    public List<StoreSubscription> Subscriptions { get; private set; } = [];

    /// <summary>Writes the book. If the disk refuses, all changes since the last save are undone.</summary>
    public void Save()
    {
        try
        {
            GameFile.WriteWhole(_path, JsonSerializer.SerializeToUtf8Bytes(new Pages(Payments, Subscriptions)));
            _saved = new([.. Payments], [.. Subscriptions]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            (Payments, Subscriptions) = ([.. _saved.Payments], [.. _saved.Subscriptions]);
            throw;
        }
    }

    /// <param name="PaidOn">When the money comes; null for never. What was paid at once has the earliest date: it waits for none, whatever the clock said.</param>
    /// <param name="IsDelivered">The buyer has the goods, and can buy them again.</param>
    /// <param name="OrderedOn">When it was ordered, where the money comes later.</param>
    public sealed record Payment(StorePurchase Purchase, DateTime? PaidOn, bool IsDelivered = false, DateTime? OrderedOn = null);

    private sealed record Pages(List<Payment> Payments, List<StoreSubscription> Subscriptions);
}
