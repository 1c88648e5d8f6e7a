namespace Studio.Game;

/// <summary>A tier of the leagues.</summary>
public sealed class LeagueTier
{
    private static readonly Logger _log = Logger.For<LeagueTier>();

    /// <summary>The tier's id, which is also part of the names of its pictures and texts.</summary>
    public string Id { get; private init; } = "";

    /// <summary>The number of players who are promoted at the end of a season.</summary>
    public int PromotionCount { get; private init; }

    /// <summary>The number of players who stay in the tier.</summary>
    public int StayCount { get; private init; }

    /// <summary>The number of players who are relegated at the end of a season.</summary>
    public int DemotionCount { get; private init; }

    /// <summary>The tier's bonus on prizes. For example, 0.25 adds a quarter.</summary>
    public float BonusRewardPercentage { get; private init; }

    /// <summary>The tier's colour in HTML notation.</summary>
    public string TintColor { get; private init; } = "";

    public EventRewardStructure RewardStructure { get; private init; } = null!;

    /// <summary>The number of players on a leaderboard.</summary>
    public int TotalSize => PromotionCount + StayCount + DemotionCount;

    /// <summary>Returns null and logs the reason if the tier is invalid.</summary>
    public static LeagueTier? Parse(Dictionary<string, object?> raw)
    {
        var prizes = raw.SafeGetDict("Rewards");
        var structure = prizes is null ? null : EventRewardStructure.Parse(prizes);
        var tier = new LeagueTier
        {
            Id = raw.SafeGetString("Id"),
            PromotionCount = raw.SafeGetInt("PromotionCount"),
            StayCount = raw.SafeGetInt("StayCount"),
            DemotionCount = raw.SafeGetInt("DemotionCount"),
            BonusRewardPercentage = raw.SafeGetFloat("BonusRewardPercentage"),
            TintColor = raw.SafeGetString("TintColor"),
            RewardStructure = structure!,
        };
        string? fault = tier.Id.Length == 0 ? "no tier ID was provided"
            : tier.TotalSize < 1 ? "zero movement"
            : prizes is null ? "no rewards structure present"
            : structure is null ? "reward structure failed to parse"
            : null;
        if (fault is null)
        {
            return tier;
        }

        _log.Error($"Failed to parse league tier, {fault}");
        return null;
    }

    public Dictionary<string, object?> ToJsonDictionary() => new()
    {
        ["StayCount"] = StayCount,
        ["PromotionCount"] = PromotionCount,
        ["DemotionCount"] = DemotionCount,
        ["Id"] = Id,
        ["BonusRewardPercentage"] = BonusRewardPercentage,
        ["TintColor"] = TintColor,
        ["Rewards"] = RewardStructure.ToJsonDictionary(),
    };
}
