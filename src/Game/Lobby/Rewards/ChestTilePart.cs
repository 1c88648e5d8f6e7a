using Studio.Engine;

namespace Studio.Game;

/// <summary>Parts of a dice tile out of a chest. They join those that the player has; a tile that is complete can be put on at once.</summary>
public sealed class ChestTilePart : Component
{
    private const float JoinSeconds = 0.35f;

    public TilesTabSectionTileView Place = null!;
    public TextLabel AmountText = null!;

    private int _tileEtid;
    private int _parts;

    /// <summary>Whether these parts complete the die.</summary>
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

    /// <param name="isAlone">Says that the die is the player's now; among several prizes its button tells that.</param>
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
