namespace Studio.Game;

/// <summary>The exchange rate of coins, and the available gift cards.</summary>
public sealed record RewardedPlayConfig
{
    /// <summary>The minimum time between two exchanges of coins for money.</summary>
    public long RedeemRateSeconds { get; private init; }

    /// <summary>The number of coins for one US cent.</summary>
    public int CoinsPerPenny { get; private init; }

    public required RewardedPlayGiftCardConfig RewardGiftCardConfig { get; init; }

    /// <summary>Parses the configuration. Throws if it is invalid.</summary>
    public static RewardedPlayConfig Parse(Dictionary<string, object?>? raw)
    {
        long rate = raw?.SafeGetLong("RedeemRateSeconds", -1) ?? throw new FormatException("Config");
        int price = raw.SafeGetInt("CoinsPerPenny", -1);
        return rate < 0 || price < 0 ? throw new FormatException(rate < 0 ? "RedeemRateSeconds" : "CoinsPerPenny") : new()
        {
            RedeemRateSeconds = rate,
            CoinsPerPenny = price,
            RewardGiftCardConfig = RewardedPlayGiftCardConfig.Parse(raw.SafeGetDict("GiftCardConfig") ?? throw new FormatException("GiftCardConfig")),
        };
    }
}
