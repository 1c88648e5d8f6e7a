namespace Studio.Game;

/// <summary>A gift card that the player has ordered.</summary>
/// <param name="OrderId">The id of a pending order, or 0 if the card was sent.</param>
/// <param name="IsSent">False while the order is pending.</param>
public sealed record GiftcardRecord(long OrderId, DateTime CashoutTime, int USDPenniesWithdrawn, bool IsSent)
{
    private static readonly Logger _log = Logger.For<GiftcardRecord>();

    /// <summary>Parses a record. Logs the reason and returns null if it is invalid.</summary>
    public static GiftcardRecord? Parse(Dictionary<string, object?>? raw) =>
        Check(raw is null ? null : new(0, Read(raw, "CashoutTime"), raw.SafeGetInt("USDPenniesWithdrawn"), IsSent: true), "giftcard record");

    /// <inheritdoc cref="Parse"/>
    public static GiftcardRecord? ParsePending(Dictionary<string, object?>? raw) =>
        Check(raw is null ? null : new(raw.SafeGetLong("PendingOrderId"), Read(raw, "CreatedOnTime"), raw.SafeGetInt("USDPenniesGrant"), IsSent: false), "pending order record");

    private static DateTime Read(Dictionary<string, object?> raw, string key) => raw.SafeGetDateTime(key, GameApp.Current.Clock.UtcNow);

    private static GiftcardRecord? Check(GiftcardRecord? record, string kind)
    {
        if (record is { USDPenniesWithdrawn: >= 1 })
        {
            return record;
        }

        _log.Error($"Failed to parse {kind} - {(record is null ? "null dictionary" : "invalid usd pennies withdrawn")}");
        return null;
    }
}
