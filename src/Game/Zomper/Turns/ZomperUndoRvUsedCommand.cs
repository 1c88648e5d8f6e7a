using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The player has undone a bust by watching a video.</summary>
public sealed partial class ZomperUndoRvUsedCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<ZomperUndoRvUsedCommand>();

    public static PlayerCommand Create() => new() { ZomperUndoRvUsed = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing ZomperUndoRvUsed command.");
        var state = player.GetZomperUndoState(create: true);
        state.RvsLeft = state.GetRvsLeft() - 1;
        var now = GameTime.Now;
        state.RvsResetAt = Timestamp.FromDateTime(now.Date.AddDays(now.Hour >= ZomperUndoState.ResetHour ? 1 : 0).AddHours(ZomperUndoState.ResetHour));
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
