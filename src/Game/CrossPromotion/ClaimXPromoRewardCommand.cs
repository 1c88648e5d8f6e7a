namespace Studio.Game;

/// <summary>Gives the gift of a recommendation once, and tells what the player got.</summary>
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
