namespace Studio.Game;

/// <summary>One step of the ladder of leagues.</summary>
public sealed class LeagueTier
{
    private static readonly Logger _log = Logger.For<LeagueTier>();

    /// <summary>Names its pictures and texts, too.</summary>
    public string Id { get; private init; } = "";

    /// <summary>How many of the first places rise at the season's end.</summary>
    public int PromotionCount { get; private init; }

    /// <summary>How many of the places after them stay in the tier.</summary>
    public int StayCount { get; private init; }

    /// <summary>How many of the last places fall at the season's end.</summary>
    public int DemotionCount { get; private init; }

    /// <summary>What the tier adds to its prizes: 0.25 is a quarter more.</summary>
    public float BonusRewardPercentage { get; private init; }

    /// <summary>The tier's colour, as in HTML.</summary>
    public string TintColor { get; private init; } = "";

    public EventRewardStructure RewardStructure { get; private init; } = null!;

    /// <summary>How many stand in a table.</summary>
    public int TotalSize => PromotionCount + StayCount + DemotionCount;

    /// <summary>Gives null, and says why, for a tier that can't be played.</summary>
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
