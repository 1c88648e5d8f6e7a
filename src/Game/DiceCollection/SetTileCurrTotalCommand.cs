namespace Studio.Game;

/// <summary>Keeps how much of each tile currency the player can still use.</summary>
public sealed partial class SetTileCurrTotalCommand : IPlayerCommand
{
    public static PlayerCommand Create(Dictionary<int, int> tileCurrs)
    {
        var command = new SetTileCurrTotalCommand();
        command.TileSetCurrTotals.Add(tileCurrs);
        return new() { SetTileCurrTotals = command };
    }

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        var state = player.CosmeticsState ??= new();
        state.TileSetCurrsTotalsVersion = player.GetEntityTemplateById(KnownETs.CollectionLevelTuning)!.Components.CollectionLevelTuning.TileSetCurrsTotalsVersion;
        state.TileSetCurrsTotals.Clear();
        state.TileSetCurrsTotals.Add(TileSetCurrTotals);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
