namespace Studio.Game;

public sealed partial class CollectionLevelManager
{
    /// <summary>Raised when the player has equipped, received or upgraded a tile on any screen.</summary>
    public event Action<int>? TileEquipped;

    public void RaiseTileEquipped(int tileEtid) => TileEquipped?.Invoke(tileEtid);

    /// <summary>Changes the look of the player's dice and raises <see cref="TileEquipped"/>.</summary>
    public async Task Equip(int tileEtid)
    {
        await EquipTileCommand.Create(tileEtid).Enqueue();
        ServiceLocator.GameProfileManager.UpdateProfileMeta(force: true).WrapErrors();
        RaiseTileEquipped(tileEtid);
    }
}
