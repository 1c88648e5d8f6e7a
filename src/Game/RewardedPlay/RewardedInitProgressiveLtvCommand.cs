namespace Studio.Game;

/// <summary>Records the ad revenue from the player at the time when tracking per turn started. Runs only once.</summary>
public sealed partial class RewardedInitProgressiveLtvCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { RewardedInitProgressiveLtv = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (!player.RewardedProgressiveTotalLtvInit)
        {
            player.RewardedProgressiveTotalTrackedLtv = (int)MathF.Round((float)player.LifetimeAdsRevDollars * 100);
            player.RewardedProgressiveTotalLtvInit = true;
        }

        return PlayerCommandResult.OK();
    }
}
