namespace Studio.Game;

/// <summary>The player as the rewarded-offer service knows them.</summary>
public sealed class RewardedUser
{
    public Dictionary<string, int> Variants { get; } = [];

    /// <summary>Variants that developers force; they come first.</summary>
    public Dictionary<string, int> ExperimentOverrides { get; } = [];

    /// <summary>What the partner owes the player, in US cents.</summary>
    public int BalanceUSPennies { get; set; }

    public int GetExperimentVariant(string name, int defaultValue) =>
        ExperimentOverrides.TryGetValue(name, out int variant) ? variant : Variants.GetValueOrDefault(name, defaultValue);
}
