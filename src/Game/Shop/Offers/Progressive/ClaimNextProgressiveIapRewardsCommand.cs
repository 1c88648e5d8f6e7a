namespace Studio.Game;

/// <summary>Claims the next step of the progressive offer. The rewards of paid steps are granted with their product.</summary>
public sealed partial class ClaimNextProgressiveIapRewardsCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<ClaimNextProgressiveIapRewardsCommand>();

    /// <param name="step">
    /// The player's progress when they selected the step. It makes sure that the step is only claimed once, and only in the same run of the offer.
    /// </param>
    public static PlayerCommand Create(ProgressiveIapState step) =>
        new() { ClaimNextProgressiveIapRewards = new() { EndsAt = step.EndsAt, Index = step.Index } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ClaimNextProgressiveIapRewards command.");
        var state = FindState(player);
        if (state is null || ProgressiveIapManager.GetItems(state).ElementAtOrDefault(state.Index) is not { } item)
        {
            _log.Info("The step was already claimed or has expired");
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

    /// <summary>
    /// Returns the state that the step belongs to, or null if the step is outdated. If the run ended during the payment, its state is kept until the
    /// next run starts.
    /// </summary>
    private ProgressiveIapState? FindState(Player player)
    {
        var state = EndsAt is not null && EndsAt.Equals(player.ProgressiveIapState?.EndsAt)
            ? player.ProgressiveIapState
            : ServiceLocator.ProgressiveIap.GetState(player);
        return EndsAt is null || (EndsAt.Equals(state.EndsAt) && Index == state.Index) ? state : null;
    }
}
