/*
 * Replaces the player's tile currency totals and stamps them with the version from the collection
 * level tuning, which tells which tuning they belong to.
 */
namespace Studio.Game;

/// <summary>Stores how much of each tile currency the player can still use.</summary>
public sealed partial class SetTileCurrTotalCommand : ISimpleCommand
{
    public static PlayerCommand Create(Dictionary<int, int> tileCurrs)
    {
        var command = new SetTileCurrTotalCommand();
        command.TileSetCurrTotals.Add(tileCurrs);
        return new() { SetTileCurrTotals = command };
    }

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var state = player.CosmeticsState ??= new();
        state.TileSetCurrsTotalsVersion = player.GetEntityTemplateById(KnownETs.CollectionLevelTuning)!.Components.CollectionLevelTuning.TileSetCurrsTotalsVersion;
        // Add only overwrites matching keys, so currencies missing from the new totals would
        // otherwise linger.
        state.TileSetCurrsTotals.Clear();
        state.TileSetCurrsTotals.Add(TileSetCurrTotals);
        return PlayerCommandResult.OK();
    }
}
