/*
 * Builds a row's cells once, on the prefab that the grid prepares, and then fills them from row
 * data each time the grid requests a row.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A row of a <see cref="ScrollingGridView"/>. The layout defines one cell, which is copied for each column.</summary>
public class GridRowItem : RecyclingCell
{
    public GridCellItem CanonicalItem = null!;

    [TemplateField] private GridCellItem[] _spawnedItems = [];

    public IReadOnlyList<GridCellItem> SpawnedItems => _spawnedItems;

    public void SpawnItems(int count)
    {
        _spawnedItems = new GridCellItem[count];
        for (int i = 0; i < count; i++)
        {
            _spawnedItems[i] = CanonicalItem.SceneObject.Clone(SceneObject).GetComponent<GridCellItem>()!;
        }

        // The source cell isn't in the array, so SetData never hides it.
        CanonicalItem.SceneObject.SetActive(false);
    }

    public virtual void SetData(GridRowData rowData, ScrollingGridView containingView)
    {
        for (int i = 0; i < _spawnedItems.Length; i++)
        {
            var item = _spawnedItems[i];
            // Set both ways, because a reused row may have shown fewer cells before.
            item.SceneObject.SetActive(i < rowData.CellData.Count);
            if (i < rowData.CellData.Count)
            {
                // The third argument counts cells across rows: with 3 columns, column 1 of row 2
                // gives 1 + 2 * 3 = 7.
                item.SetData(rowData.CellData[i], rowData.RowIndex, i + rowData.RowIndex * _spawnedItems.Length, this, containingView);
            }
        }
    }
}
