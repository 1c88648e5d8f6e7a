namespace Studio.Game;

/// <summary>Notes, once, what adverts had earned from the player when their earnings began to be followed turn by turn.</summary>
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
