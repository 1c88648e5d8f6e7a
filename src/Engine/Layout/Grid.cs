using System.Numerics;

namespace Studio.Engine;

/// <summary>Cells of one size in rows, with a fixed number of columns or as many as fit.</summary>
public sealed class Grid : LayoutGroup
{
    [TemplateField] private Vector2 _cellSize = new(200);
    [TemplateField] private int _columns;
    [TemplateField] private float _rowSpacing = float.NaN;

    public Vector2 CellSize { get => _cellSize; set => Set(ref _cellSize, value); }

    /// <summary>The number of columns; 0 takes as many as fit.</summary>
    public int Columns { get => _columns; set => Set(ref _columns, value); }

    /// <summary>The room between rows where it differs from the spacing.</summary>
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
        var start = (inner - Extent(Math.Min(columns, Math.Max(1, items.Count)), rows)) * Alignment + new Vector2(Padding.Left, Padding.Top);
        for (int i = 0; i < items.Count; i++)
        {
            var cell = new Vector2(i % columns, i / columns);
            Place(items[i], start + cell * (_cellSize + new Vector2(Spacing, RowSpacing)), _cellSize);
        }
    }

    private Vector2 Extent(int columns, int rows) => new(columns * _cellSize.X + Math.Max(0, columns - 1) * Spacing, rows * _cellSize.Y + Math.Max(0, rows - 1) * RowSpacing);

    private int ColumnsWithin(float width, int count)
    {
        if (_columns > 0)
        {
            return _columns;
        }

        return float.IsInfinity(width) ? Math.Max(1, count) : Math.Max(1, (int)((width + Spacing + 0.01f) / (_cellSize.X + Spacing)));
    }
}
