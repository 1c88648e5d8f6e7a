/*
 * Passes the one grant carried by the command to the shared grant processing, with the Freecash
 * context as its reason, and reports success whenever that call returns.
 */
namespace Studio.Game;

/// <summary>Grants the reward for signing up with the partner that pays players.</summary>
public sealed partial class FreecashGrantCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<FreecashGrantCommand>();

    public static PlayerCommand Create(Grant grant) => new() { FreecashGrant = new() { Grant = grant } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing FreecashGrant command.");
        ServiceLocator.Grants.ProcessGrant(
            Grant, player, now, null, new GrantContext(GrantContextType.Freecash));
        return PlayerCommandResult.OK();
    }
}
