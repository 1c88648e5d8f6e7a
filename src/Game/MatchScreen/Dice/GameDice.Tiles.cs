using Studio.Engine;

namespace Studio.Game;

// The looks that players collect for their dice.
public sealed partial class GameDice
{
    private int _activeTileEtid;

    /// <summary>What the die wears; null for the classic look.</summary>
    public TileStyle? ActiveTileStyle { get; private set; }

    /// <summary>Shows a face in the look of a tile at a level, without a match around it.</summary>
    public async Task ShowTile(int dieValue, int tileEtid, int tileLevel)
    {
        Setup(dieValue, onTapped: null);
        IsClickable = false;
        await SpawnTile(tileEtid, tileLevel);
    }

    /// <summary>Gives the die the look of a tile. What isn't one shows the classic die.</summary>
    public async Task SpawnTile(int tileEtid, int tileLevel)
    {
        var tile = ServiceLocator.CollectionLevelManager.HasTileStyle(tileEtid) ? ET.Get(tileEtid)?.Components.TileStyle : null;
        if (tile is null)
        {
            SetupDefaultTile();
            return;
        }

        if (_activeTileEtid != tileEtid)
        {
            SetupDefaultTile();
            _activeTileEtid = tileEtid;
            var style = await ServiceLocator.AssetManager.CreateAsset<TileStyle>(tile.TilePrefab.Path);
            if (IsDestroyed || _activeTileEtid != tileEtid || ActiveTileStyle is not null)
            {
                // Another look was wanted meanwhile.
                style?.SceneObject.Destroy();
                return;
            }

            style?.SceneObject.SetParent(InnerContainer.SceneObject);
            ActiveTileStyle = style;
        }

        if (ActiveTileStyle is { } active)
        {
            Dice2D.SceneObject.SetActive(false);
            Dice3D.SceneObject.SetActive(false);
            active.SetupTile(tileLevel);
            active.Render(DiceValue);
        }
    }

    private void SetupDefaultTile()
    {
        _activeTileEtid = 0;
        ActiveTileStyle.Live()?.SceneObject.Destroy();
        ActiveTileStyle = null;
        Dice2D.SceneObject.SetActive(!Use3dDice);
        Dice3D.SceneObject.SetActive(Use3dDice);
        SetValue(DiceValue);
    }
}
