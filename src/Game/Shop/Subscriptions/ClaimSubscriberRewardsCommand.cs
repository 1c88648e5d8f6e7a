namespace Studio.Game;

/// <summary>Gives a subscriber what is due: one reward, however many periods have passed.</summary>
public sealed partial class ClaimSubscriberRewardsCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ClaimSubscriberRewardsCommand>();

    /// <param name="cycleCount">How many periods the player was shown as due.</param>
    public static PlayerCommand Create(int cycleCount) => new() { ClaimSubscriberRewards = new() { CycleCount = cycleCount } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.CheckForSubscriberGrants(now) is not { } pending)
        {
            _log.Info("Player tried to claim a reward, but no reward was pending");
            return PlayerCommandResult.OK();
        }

        if (pending.GrantCount < CycleCount)
        {
            _log.Info($"Player claimed {CycleCount} but we calculated {pending.GrantCount}");
        }

        var given = player.ChangeByItself(() => ServiceLocator.Grants.ProcessGrants(pending.Grants, player, now, new GrantContext(GrantContextType.Subscription)));
        player.ApplySubscriberRewards(pending.GrantCount, now);
        return PlayerCommandResult.OK(given);
    }
}
