namespace Studio.Game;

/// <summary>Returns a row's height. 0 or less means the height of its template.</summary>
public delegate float CellHeightDelegate(ListCellData data);
