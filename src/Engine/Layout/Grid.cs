/*
 * Places children of one size row by row. Measure and Arrange both take the number of columns from
 * ColumnsWithin and the size of the block of cells from Extent, so that the size asked for agrees
 * with the placement.
 */
using System.Numerics;

namespace Studio.Engine;

/// <summary>Equal cells in rows, with a fixed number of columns or as many as fit.</summary>
public sealed class Grid : LayoutGroup
{
    /// <summary>
    /// NaN means not set: RowSpacing then follows Spacing, even if that changes later.
    /// </summary>
    [TemplateField] private float _rowSpacing = float.NaN;

    [field: TemplateField] public Vector2 CellSize { get; set => Set(ref field, value); } = new(200);

    /// <summary>The number of columns, or 0 for as many as fit.</summary>
    [field: TemplateField] public int Columns { get; set => Set(ref field, value); }

    /// <summary>The space between rows, if it differs from the spacing.</summary>
    public float RowSpacing { get => float.IsNaN(_rowSpacing) ? Spacing : _rowSpacing; set => Set(ref _rowSpacing, value); }

    protected internal override Vector2 Measure(float maxWidth)
    {
        int count = Items().Count;
        int columns = Math.Min(ColumnsWithin(maxWidth - Padding.Total.X, count), Math.Max(1, count));
        return Extent(columns, (count + columns - 1) / columns) + Padding.Total;
    }

    protected internal override void Arrange()
    {
        var items = Items();
        var inner = Transform.Size - Padding.Total;
        int columns = ColumnsWithin(inner.X, items.Count);
        int rows = (items.Count + columns - 1) / columns;
        // Measures the columns in use, so that 2 items in a grid of 5 columns are aligned as a
        // block of 2.
        var start = (inner - Extent(Math.Min(columns, Math.Max(1, items.Count)), rows)) * Alignment + new Vector2(Padding.Left, Padding.Top);
        for (int i = 0; i < items.Count; i++)
        {
            var cell = new Vector2(i % columns, i / columns);
            Place(items[i], start + cell * (CellSize + new Vector2(Spacing, RowSpacing)), CellSize);
        }
    }

    private Vector2 Extent(int columns, int rows) => new(columns * CellSize.X + Math.Max(0, columns - 1) * Spacing, rows * CellSize.Y + Math.Max(0, rows - 1) * RowSpacing);

    private int ColumnsWithin(float width, int count)
    {
        if (Columns > 0)
        {
            return Columns;
        }

        // n cells have n - 1 gaps, so one gap is added to the width before dividing: cells of 200
        // with spacing 20 in a width of 640 give 660.01 / 220, so 3 columns. The 0.01 absorbs
        // rounding errors.
        return float.IsInfinity(width) ? Math.Max(1, count) : Math.Max(1, (int)((width + Spacing + 0.01f) / (CellSize.X + Spacing)));
    }
}
