namespace Studio.Game;

/// <summary>Grants a prize of the win streak's ladder, and returns the granted rewards.</summary>
public sealed partial class WinStreakLadderClaimRewardsCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(IEnumerable<Grant> rewards) => new() { ClaimWinStreakLadderRewards = new() { Rewards = { rewards } } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(Rewards, player, now, new GrantContext(GrantContextType.WinStreakLadderReward)));
}
