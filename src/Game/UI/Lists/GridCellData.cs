namespace Studio.Game;

/// <summary>The data of a cell in a <see cref="ScrollingGridView"/>.</summary>
public class GridCellData;
