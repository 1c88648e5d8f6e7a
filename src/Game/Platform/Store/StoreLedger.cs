using System.Text.Json;

namespace Studio.Game;

/// <summary>The store's own record of payments. It is independent of the game's saves.</summary>
internal sealed class StoreLedger
{
    private static readonly Logger _log = Logger.For<StoreLedger>();

    /// <summary>A missing or null member is damage, like invalid JSON. So new members need a default, or older files would count as damaged.</summary>
    private static readonly JsonSerializerOptions _strict = new() { RespectRequiredConstructorParameters = true, RespectNullableAnnotations = true };
    private readonly string _path;
    private Pages _saved = new([], []);

    public StoreLedger(string path)
    {
        _path = path;
        // Waits only briefly for a locked file, because the buyer can retry and other players shouldn't have to wait.
        if (GameFile.Read(path, seconds: 0.5) is not { } book)
        {
            return;
        }

        try
        {
            (Payments, Subscriptions) = JsonSerializer.Deserialize<Pages>(book, _strict) ?? new([], []);
            _saved = new([.. Payments], [.. Subscriptions]);
        }
        catch (JsonException e)
        {
            _log.Error($"The store's ledger is damaged. Starting a new one, and keeping the old file: {e.Message}");
            GameFile.SetAside(path);
        }
    }

    /// <summary>Payments that the game hasn't finished yet.</summary>
    public List<Payment> Payments { get; private set; } = [];

    public List<StoreSubscription> Subscriptions { get; private set; } = [];

    public void Save()
    {
        GameFile.WriteWhole(_path, JsonSerializer.SerializeToUtf8Bytes(new Pages(Payments, Subscriptions)));
        _saved = new([.. Payments], [.. Subscriptions]);
    }

    /// <summary>Saves what the player has just done. If that fails, undoes all changes since the last successful save, so that the player can retry.</summary>
    public void SaveOrUndo()
    {
        try
        {
            Save();
        }
        catch
        {
            (Payments, Subscriptions) = ([.. _saved.Payments], [.. _saved.Subscriptions]);
            throw;
        }
    }

    /// <param name="PaidOn">
    /// When the payment arrives, or null if never. Immediate payments have the earliest possible date, so that a wrong clock can't delay them.
    /// </param>
    /// <param name="IsDelivered">True if the buyer has received the goods and can buy them again.</param>
    /// <param name="OrderedOn">When the product was ordered, for deferred payments.</param>
    public sealed record Payment(StorePurchase Purchase, DateTime? PaidOn, bool IsDelivered = false, DateTime? OrderedOn = null);

    private sealed record Pages(List<Payment> Payments, List<StoreSubscription> Subscriptions);
}
