namespace Studio.Game;

/// <summary>Pays a prize of the ladder of wins in a row, and tells what the player got.</summary>
public sealed partial class WinStreakLadderClaimRewardsCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(IEnumerable<Grant> rewards) => new() { ClaimWinStreakLadderRewards = new() { Rewards = { rewards } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(Rewards, player, containingCommand.CommandTime, new GrantContext(GrantContextType.WinStreakLadderReward))));
}
