using Studio.Engine;

namespace Studio.Game;

/// <summary>Parts of a die from a chest. They are added to the parts that the player already has, and may complete the die.</summary>
public sealed class ChestTilePart : Component
{
    private const float JoinSeconds = 0.35f;

    public TilesTabSectionTileView Place = null!;
    public TextLabel AmountText = null!;

    private int _tileEtid;
    private int _parts;

    /// <summary>True if these parts complete the die.</summary>
    public bool IsComplete =>
        ET.Get(_tileEtid)?.Components.TileStyle is { } tile
        && GameState.Player.CosmeticsState?.TilePartsByTileEtid.GetValueOrDefault(_tileEtid) is { } parts
        && parts >= tile.NumTileParts && parts - _parts < tile.NumTileParts;

    public void Setup(int tileEtid, int parts)
    {
        (_tileEtid, _parts) = (tileEtid, parts);
        AmountText.Text = "+" + StringUtils.FormatNumber(parts);
        Place.SetupForTilePartAnim(parts, tileEtid, ET.Get(ET.Get(tileEtid)!.Components.TileStyle.TileSetEtid)!);
    }

    /// <param name="isAlone">Whether to show a text when the die is complete. With several prizes, there is no space for it.</param>
    public async Task Join(bool isAlone)
    {
        await Place.AnimateTilePartsIncrease(JoinSeconds);
        if (!IsDestroyed && IsComplete)
        {
            AmountText.Text = isAlone ? Loc.alize("tile_unlocked_exclaim") : "";
            ServiceLocator.Sound.PlayClip("TileBuyUpgrade");
        }
    }
}
