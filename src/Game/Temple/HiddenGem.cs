namespace Studio.Game;

/// <summary>A gem below the tiles in front of a temple door.</summary>
/// <param name="Row">The row of its upper left cell.</param>
/// <param name="Column">The column of its upper left cell.</param>
public sealed record HiddenGem(int Width, int Height, int Row = 0, int Column = 0)
{
    public IEnumerable<(int Row, int Column)> Cells =>
        from row in Enumerable.Range(Row, Height) from column in Enumerable.Range(Column, Width) select (row, column);

    public bool Covers(int row, int column) => row >= Row && row < Row + Height && column >= Column && column < Column + Width;
}
