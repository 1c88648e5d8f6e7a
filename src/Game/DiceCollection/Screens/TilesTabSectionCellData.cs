namespace Studio.Game;

/// <summary>A set of dice tiles in the list of all sets.</summary>
/// <param name="IsUnlocked">Whether its tiles are available.</param>
/// <param name="IsVisible">Whether its contents are shown.</param>
/// <param name="OnTileTapped">Called with the tile that the player has tapped.</param>
public sealed record TilesTabSectionCellData(EntityTemplate EntityTemplate, bool IsUnlocked, bool IsVisible, Action<int, EntityTemplate> OnTileTapped)
{
    public TileSetComponent TileSetComponent => EntityTemplate.Components.TileSet;
}
