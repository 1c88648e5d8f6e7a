namespace Studio.Game;

/// <summary>Grants the gift of a promotion, only once. The result contains what the player received.</summary>
public sealed partial class ClaimXPromoRewardCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(long xpromoId, List<Grant> rewards) =>
        new() { ClaimXpromoRewards = new() { XpromoId = xpromoId, Grants = { rewards } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.ClaimedXpromos.Contains(XpromoId))
        {
            return PlayerCommandResult.OK();
        }

        player.ClaimedXpromos.Add(XpromoId);
        return PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(Grants, player, now, new GrantContext(GrantContextType.Xpromo)));
    }
}
