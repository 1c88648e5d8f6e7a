namespace Studio.Game;

/// <summary>Pays a prize of the ladder of wins in a row, and tells what the player got.</summary>
public sealed partial class WinStreakLadderClaimRewardsCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(IEnumerable<Grant> rewards) => new() { ClaimWinStreakLadderRewards = new() { Rewards = { rewards } } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(Rewards, player, now, new GrantContext(GrantContextType.WinStreakLadderReward)));
}
