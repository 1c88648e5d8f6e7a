/*
 * Restarts the session clock and the running presentation timers at now, so that
 * BankSessionTimeCommand doesn't count the time the player was away. Time not banked before this
 * runs is dropped, so bank first to keep it.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Records that the player has started the game or returned to it.</summary>
public sealed partial class StartSessionCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<StartSessionCommand>();

    public static PlayerCommand Create() => new() { StartSession = new StartSessionCommand() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Starting session");
        player.SessionTime = Timestamp.FromDateTime(now);
        foreach (var presentation in player.ForcedPresentations.Values.Where(p => p.SessionTimer is not null))
        {
            presentation.SessionTimer = Timestamp.FromDateTime(now);
        }

        return PlayerCommandResult.OK();
    }
}
