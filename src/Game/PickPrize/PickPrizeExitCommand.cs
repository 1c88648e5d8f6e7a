/*
 * Closes the stored run that GetState supplies: its Rewards are granted unless it is lost, and the
 * Cooldown flag set afterwards makes a second call return early instead of paying again.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Ends a run: pays the pot unless it is lost, and starts the cooldown. Does nothing if no run is in progress.</summary>
public sealed partial class PickPrizeExitCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<PickPrizeExitCommand>();

    public static PlayerCommand Create(int etid) => new() { PickPrizeExit = new() { Etid = etid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing PickPrizeExit command.");
        var run = ServiceLocator.PickPrize.GetState(player, Etid, now);
        if (run.Cooldown || (run.Stage == 0 && !run.Lost))
        {
            return PlayerCommandResult.OK();
        }

        var given = run.Lost ? new GrantResult() : ServiceLocator.Grants.ProcessGrants(run.Rewards, player, now, new GrantContext(GrantContextType.PickPrize));
        run.Cooldown = true;
        // Only the first completion sets the end of the cooldown. A replay copies CompletedCount
        // and CooldownTimestamp from the run before it, so it finishes with a count of 1 or more
        // and keeps the earlier end.
        if (run.CompletedCount++ == 0)
        {
            run.CooldownTimestamp = Timestamp.FromDateTime(now.AddSeconds(player.GetEntityTemplateById(Etid)?.Components?.PickPrize?.Cooldown ?? 0));
        }

        return PlayerCommandResult.OK(given);
    }
}
