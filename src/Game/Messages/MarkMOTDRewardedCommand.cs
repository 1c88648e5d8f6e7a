namespace Studio.Game;

/// <summary>Gives the gift of a message once, and tells what the player got.</summary>
public sealed partial class MarkMOTDRewardedCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(long motdId, List<Grant> rewards) =>
        new() { MarkMotdRewarded = new() { MotdId = motdId, Grants = { rewards } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (player.RewardedMotds.Contains(MotdId))
        {
            return Task.FromResult(PlayerCommandResult.OK());
        }

        player.RewardedMotds.Add(MotdId);
        return Task.FromResult(PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(Grants, player, containingCommand.CommandTime, new GrantContext(GrantContextType.MOTD))));
    }
}
