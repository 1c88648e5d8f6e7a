namespace Studio.Game;

/// <summary>Grants the pending subscriber reward. It is granted only once, however many reward periods have passed.</summary>
public sealed partial class ClaimSubscriberRewardsCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ClaimSubscriberRewardsCommand>();

    /// <param name="cycleCount">The number of pending reward periods that was shown to the player.</param>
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
