namespace Studio.Game;

/// <summary>A set of dice tiles in the list of all.</summary>
/// <param name="IsUnlocked">Its tiles can be had.</param>
/// <param name="IsVisible">It is told what is in it.</param>
/// <param name="OnTileTapped">Told the tile that the player taps.</param>
public sealed record TilesTabSectionCellData(EntityTemplate EntityTemplate, bool IsUnlocked, bool IsVisible, Action<int, EntityTemplate> OnTileTapped)
{
    public TileSetComponent TileSetComponent => EntityTemplate.Components.TileSet;
}
