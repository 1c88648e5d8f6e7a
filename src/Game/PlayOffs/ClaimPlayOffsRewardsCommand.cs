/*
 * Pays the prize of a play-offs run through the grants service and reports what was given. Run
 * passes the command's stored rewards to Pay, which needs no command instance and can be called
 * with other rewards.
 */
namespace Studio.Game;

/// <summary>Grants the champion's prize, once for each title.</summary>
public sealed partial class ClaimPlayOffsRewardsCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<ClaimPlayOffsRewardsCommand>();

    public static PlayerCommand Create(IEnumerable<Grant> rewards) => new() { ClaimPlayOffsRewards = new() { Rewards = { rewards } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ClaimPlayOffsRewards command.");
        return Pay(player, Rewards, now);
    }

    internal static PlayerCommandResult Pay(Player player, IList<Grant> rewards, DateTime now)
    {
        var result = PlayerCommandResult.OK();
        var state = ServiceLocator.PlayOffs.GetState(player);
        // If no prize is due, the result is still OK, but ClaimPlayOffsRewardsResult isn't set
        // here, which distinguishes it from a payout.
        if (PlayOffsManager.IsPrizeDue(state))
        {
            state.RewardsClaimed = true;
            var given = ServiceLocator.Grants.ProcessGrants(rewards, player, now, new GrantContext(GrantContextType.PlayOffs));
            result.ClaimPlayOffsRewardsResult = new() { Grants = { given.AllGrants } };
        }

        return result;
    }
}
