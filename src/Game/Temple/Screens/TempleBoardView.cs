/*
 * Builds a square grid of tiles with a hole behind each, and places gem pictures on the same grid.
 * Setup must run before TileAt and IsGemUncovered, which look tiles up in Tiles. Place turns rows
 * and columns into sizes and positions for holes, tiles and gems alike, so they line up.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The tiles in front of a door, and the gems below them.</summary>
public sealed class TempleBoardView : Component
{
    private const int Stones = 4;
    private const float GemShare = 0.86f;
    private const float CellShare = 0.93f;

    /// <summary>The hole left by a broken tile.</summary>
    public Panel CellTemplate = null!;
    public Picture GemTemplate = null!;
    public TempleTile TileTemplate = null!;

    /// <summary>Broken tiles no longer have a slab.</summary>
    public List<TempleTile> Tiles { get; private set; } = [];

    public void Setup(TempleBoard board, TempleState state, Action<TempleTile> onSelected)
    {
        // Cells are square and sized by the width alone. A later change of the width doesn't move
        // tiles that were already placed.
        float side = Transform.Width / board.GridSize;
        Tiles = [.. from row in Enumerable.Range(0, board.GridSize) from column in Enumerable.Range(0, board.GridSize) select Make(row, column)];

        TempleTile Make(int row, int column)
        {
            var cell = CellTemplate.SceneObject.Clone(CellTemplate.SceneObject.Parent);
            cell.SetActive(true);
            Place(cell.Transform, row, column, 1, 1, side, CellShare);
            var tile = TileTemplate.SceneObject.Clone(SceneObject).GetComponent<TempleTile>()!;
            tile.SceneObject.Name = $"Tile{row}{column}";
            tile.SceneObject.SetActive(true);
            Place(tile.Transform, row, column, 1, 1, side, 1);
            // Picks a stone from 1 to 4. Row 2, column 1 with 3 doors completed gives 14 + 3 + 3 =
            // 20, remainder 0, so tile-1. One step along a row or column shifts the remainder by
            // 3, so adjacent tiles differ.
            tile.Setup(row, column, state.IsBroken(row, column), $"temple/tile-{1 + (row * 7 + column * 3 + state.DoorsCompleted) % Stones}");
            tile.OnSelected = onSelected;
            return tile;
        }
    }

    /// <summary>Places a gem below its tiles.</summary>
    public Picture Hide(HiddenGem gem, TempleBoard board)
    {
        var picture = GemTemplate.SceneObject.Clone(GemTemplate.SceneObject.Parent).GetComponent<Picture>()!;
        Place(picture.Transform, gem.Row, gem.Column, gem.Width, gem.Height, Transform.Width / board.GridSize, GemShare);
        return picture;
    }

    /// <summary>
    /// Finds nothing outside the grid, so each cell of a gem must lie on the board for
    /// IsGemUncovered to work.
    /// </summary>
    public TempleTile TileAt(int row, int column) => Tiles.Find(tile => tile.BoardPos == (row, column))!;

    public bool IsGemUncovered(HiddenGem gem) => gem.Cells.All(cell => TileAt(cell.Row, cell.Column).IsBroken);

    private void Place(RectTransform thing, int row, int column, int width, int height, float side, float share)
    {
        thing.SetSize(new Vector2(width, height) * side * share);
        // Computes the centre of the area from the middle of the board, with rows going down. With
        // a side of 100 on a 500 by 500 board, row 0, column 0 lands at (-200, 200). The share
        // shrinks only the size, so the centre stays.
        thing.AnchoredPosition = new Vector2(column + width / 2f, -row - height / 2f) * side + new Vector2(-Transform.Width, Transform.Height) / 2;
    }
}
