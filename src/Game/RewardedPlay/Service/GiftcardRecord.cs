namespace Studio.Game;

/// <summary>A balance that the player has turned into a gift card.</summary>
/// <param name="OrderId">0 for a card that was sent.</param>
/// <param name="IsSent">Otherwise it still waits.</param>
public sealed record GiftcardRecord(long OrderId, DateTime CashoutTime, int USDPenniesWithdrawn, bool IsSent)
{
    private static readonly Logger _log = Logger.For<GiftcardRecord>();

    /// <summary>Gives null, and says why, for what is no whole record.</summary>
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
