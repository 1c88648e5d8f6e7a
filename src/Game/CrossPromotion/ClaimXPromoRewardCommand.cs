namespace Studio.Game;

/// <summary>Gives the gift of a recommendation once, and tells what the player got.</summary>
public sealed partial class ClaimXPromoRewardCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(long xpromoId, List<Grant> rewards) =>
        new() { ClaimXpromoRewards = new() { XpromoId = xpromoId, Grants = { rewards } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (player.ClaimedXpromos.Contains(XpromoId))
        {
            return Task.FromResult(PlayerCommandResult.OK());
        }

        player.ClaimedXpromos.Add(XpromoId);
        return Task.FromResult(PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(Grants, player, containingCommand.CommandTime, new GrantContext(GrantContextType.Xpromo))));
    }
}
