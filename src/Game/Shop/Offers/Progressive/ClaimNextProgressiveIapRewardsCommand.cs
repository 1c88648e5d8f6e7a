namespace Studio.Game;

/// <summary>Takes the next step of the ladder. A step that was bought has been granted with its product.</summary>
public sealed partial class ClaimNextProgressiveIapRewardsCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<ClaimNextProgressiveIapRewardsCommand>();

    /// <param name="step">Where the player stood when they chose to take the step: it counts for that time's ladder only, and once.</param>
    public static PlayerCommand Create(ProgressiveIapState step) =>
        new() { ClaimNextProgressiveIapRewards = new() { EndsAt = step.EndsAt, Index = step.Index } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ClaimNextProgressiveIapRewards command.");
        var state = FindState(player);
        if (state is null || ProgressiveIapManager.GetItems(state).ElementAtOrDefault(state.Index) is not { } item)
        {
            _log.Info("The step was taken before, or its time is over");
            return PlayerCommandResult.OK();
        }

        state.Index++;
        if (item.IapEtid == 0)
        {
            ServiceLocator.Grants.ProcessGrants(item.Rewards, player, now, new GrantContext(GrantContextType.ProgressiveIAP));
        }

        ClaimedNextProgressiveIapRewardsModelEvent.Raise(player);
        return PlayerCommandResult.OK();
    }

    /// <summary>The state that the step belongs to: a ladder whose time ended while its step was paid stays as it is until the next.</summary>
    private ProgressiveIapState? FindState(Player player)
    {
        var state = EndsAt is not null && EndsAt.Equals(player.ProgressiveIapState?.EndsAt)
            ? player.ProgressiveIapState
            : ServiceLocator.ProgressiveIap.GetState(player);
        return EndsAt is null || (EndsAt.Equals(state.EndsAt) && Index == state.Index) ? state : null;
    }
}
