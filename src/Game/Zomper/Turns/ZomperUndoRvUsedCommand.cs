/*
 * Uses up one of the player's video undos and sets the time at which the count starts afresh.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Records that the player has undone a bust by watching a video.</summary>
public sealed partial class ZomperUndoRvUsedCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ZomperUndoRvUsedCommand>();

    public static PlayerCommand Create() => new() { ZomperUndoRvUsed = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ZomperUndoRvUsed command.");
        var state = player.GetZomperUndoState(create: true);
        // Must run before RvsResetAt moves ahead; after that, GetRvsLeft would return the old
        // count instead of a fresh 3.
        state.RvsLeft = state.GetRvsLeft(now) - 1;
        // Gives today's 08:00 at 07:59, but tomorrow's from 08:00 on.
        state.RvsResetAt = Timestamp.FromDateTime(now.Date.AddDays(now.Hour >= ZomperUndoState.ResetHour ? 1 : 0).AddHours(ZomperUndoState.ResetHour));
        return PlayerCommandResult.OK();
    }
}
