namespace Studio.Game;

public sealed partial class RewardedAppComponent
{
    /// <summary>Returns true if the player's turns fill progress bars.</summary>
    public bool IsProgressive(Player player, DateTime now) => ProgressiveLtvBars.Count > 0 && ServiceLocator.Requirements.CheckRequirements(ProgressiveLtvFeatureRequirements, player, now).Successful;
}
