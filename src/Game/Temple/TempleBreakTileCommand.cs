namespace Studio.Game;

/// <summary>
/// Breaks a tile of the temple for a pickaxe. Does nothing if the tile is already broken, the temple is closed, or the player has no pickaxe.
/// </summary>
public sealed partial class TempleBreakTileCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<TempleBreakTileCommand>();

    public static PlayerCommand Create(int row, int col, int cost) => new() { TempleBreakTile = new() { Row = row, Col = col, Cost = cost } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing TempleBreakTile command.");
        var state = TempleManager.GetState(player, now);
        if (TempleManager.IsOpen(now) && !state.IsOver && !state.IsBroken(Row, Col)
            && player.GetResourceValue(KnownETs.ResourceTemplePickaxe, now, includeExpiring: true) >= Cost)
        {
            state.TilesCleared.Add([Row, Col]);
            player.GrantResource(KnownETs.ResourceTemplePickaxe, -Cost, now, new GrantContext(GrantContextType.Temple));
        }

        return PlayerCommandResult.OK();
    }
}
