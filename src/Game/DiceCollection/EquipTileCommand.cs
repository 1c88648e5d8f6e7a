namespace Studio.Game;

/// <summary>Changes the look of the player's dice to a tile that the player owns. -1 is the classic look.</summary>
public sealed partial class EquipTileCommand : ISimpleCommand
{
    public const int DefaultTile = -1;

    public static PlayerCommand Create(int tileEtid) => new() { EquipTile = new() { TileEtid = tileEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var tile = player.CosmeticsState?.TileStates.GetValueOrDefault(TileEtid);
        if (tile is null && TileEtid != DefaultTile)
        {
            return PlayerCommandResult.Error("failed to get tile state");
        }

        (player.CosmeticsState ??= new()).EquippedTileEtid = TileEtid;
        // Other players see the look through the public statistics.
        var stats = player.PlayerStats ??= new();
        stats.EquippedTileEtid = TileEtid;
        stats.EquippedTileLevel = tile?.Level ?? 1;
        return PlayerCommandResult.OK();
    }
}
