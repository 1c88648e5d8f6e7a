namespace Studio.Game;

/// <summary>What coins are worth, and what money can become.</summary>
public sealed record RewardedPlayConfig
{
    /// <summary>So long after an exchange of coins comes the next one.</summary>
    public long RedeemRateSeconds { get; private init; }

    /// <summary>What a US cent costs.</summary>
    public int CoinsPerPenny { get; private init; }

    public required RewardedPlayGiftCardConfig RewardGiftCardConfig { get; init; }

    /// <summary>Fails for what is no whole configuration.</summary>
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
