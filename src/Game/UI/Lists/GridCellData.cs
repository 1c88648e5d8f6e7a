namespace Studio.Game;

/// <summary>What one cell of a <see cref="ScrollingGridView"/> shows.</summary>
public class GridCellData;
