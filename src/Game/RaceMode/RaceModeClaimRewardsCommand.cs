/*
 * Pays out a won round: RaceModeManager supplies the current state, the rewards of its tier are
 * granted, and a fresh state for the next tier replaces it. That state isn't started here;
 * RaceModeStartRoundCommand does so.
 */
namespace Studio.Game;

/// <summary>Grants the prize of a won round, and moves the player to the next tier. Does nothing if no prize is due.</summary>
public sealed partial class RaceModeClaimRewardsCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<RaceModeClaimRewardsCommand>();

    public static PlayerCommand Create() => new() { RaceModeClaimRewards = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RaceModeClaimRewards command.");
        var state = RaceModeManager.GetState(player, now);
        if (state.ClaimedRewards || state.GetRoundState(now) != RaceModeState.RoundState.OverWon)
        {
            return PlayerCommandResult.OK();
        }

        var given = ServiceLocator.Grants.ProcessGrants(state.GetTier().Rewards, player, now, new GrantContext(GrantContextType.RaceMode));
        // The tier index wraps around: with 3 tiers, winning at index 2 leads to (2 + 1) % 3 = 0,
        // while the configuration stays the same.
        int tiers = RaceModeManager.GetConfig(state.ConfigIndex)!.Tiers.Count;
        player.RaceModeState = new RaceModeState { ConfigIndex = state.ConfigIndex, TierIndex = (state.TierIndex + 1) % tiers };
        RaceModeRewardsClaimedModelEvent.Raise(player);
        return PlayerCommandResult.OK(given);
    }
}
