namespace Studio.Game;

public sealed partial class CollectionLevelManager
{
    /// <summary>The player has equipped, got or improved a tile, whichever screen he did it on.</summary>
    public event Action<int>? TileEquipped;

    public void RaiseTileEquipped(int tileEtid) => TileEquipped?.Invoke(tileEtid);

    /// <summary>Gives the player's dice another look, and tells everybody.</summary>
    public async Task Equip(int tileEtid)
    {
        await EquipTileCommand.Create(tileEtid).Enqueue();
        ServiceLocator.GameProfileManager.UpdateProfileMeta(force: true).WrapErrors();
        RaiseTileEquipped(tileEtid);
    }
}
