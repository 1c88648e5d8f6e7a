namespace Studio.Game;

/// <summary>Tells a row's height; 0 or less stands for that of its template.</summary>
public delegate float CellHeightDelegate(ListCellData data);
