namespace Studio.Game;

public sealed partial class RewardedAppComponent
{
    /// <summary>The player's turns fill bars.</summary>
    public bool IsProgressive(Player player, DateTime now) => ProgressiveLtvBars.Count > 0 && ServiceLocator.Requirements.CheckRequirements(ProgressiveLtvFeatureRequirements, player, now).Successful;
}
