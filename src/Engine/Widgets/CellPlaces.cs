namespace Studio.Engine;

/// <summary>The positions of a list's cells: how they are distributed to lines, and where the lines start.</summary>
internal sealed class CellPlaces
{
    /// <summary>The line of each cell.</summary>
    private readonly int[] _lines;
    private readonly List<Line> _places;
    private readonly float[] _starts;

    /// <summary>Places the lines one after the other. A line is as long as its longest cell.</summary>
    /// <param name="before">Padding before the first line.</param>
    /// <param name="after">Padding after the last line.</param>
    /// <param name="spacing">Spacing between lines.</param>
    /// <param name="sizeOf">Returns the length of a cell.</param>
    /// <param name="columnsOf">Returns how many cells of this kind share a line.</param>
    public CellPlaces(int count, float before, float after, float spacing, Func<int, float> sizeOf, Func<int, int> columnsOf)
    {
        Count = count;
        Spacing = spacing;
        _lines = new int[count];
        _places = new List<Line>(count);
        for (int i = 0; i < count; i++)
        {
            int columns = Math.Max(1, columnsOf(i));
            float size = sizeOf(i);
            if (i > 0 && _places[^1] is var last && last.Columns == columns && i - last.First < columns)
            {
                _places[^1] = last with { Size = MathF.Max(last.Size, size) };
            }
            else
            {
                _places.Add(new Line(i, columns, size));
            }

            _lines[i] = _places.Count - 1;
        }

        double at = before;
        _starts = new float[_places.Count];
        for (int line = 0; line < _starts.Length; line++)
        {
            _starts[line] = (float)at;
            at += _places[line].Size + spacing;
        }

        Length = (float)at + after - (count > 0 ? spacing : 0);
    }

    public int Count { get; }

    public float Spacing { get; }

    /// <summary>The length of the whole list.</summary>
    public float Length { get; }

    private int Lines => _starts.Length;

    public float StartOf(int line) => _starts[line];

    public float SizeOf(int line) => _places[line].Size;

    /// <summary>Returns how many cells fit in a line.</summary>
    public int ColumnsOf(int line) => _places[line].Columns;

    /// <summary>Returns the index of a line's first cell, or the number of all cells for the index after the last line.</summary>
    public int FirstOf(int line) => line < Lines ? _places[line].First : Count;

    public int LineOf(int cell) => _lines[cell];

    /// <summary>Returns the line at a position. The spacing after a line belongs to it.</summary>
    public int LineAt(float place)
    {
        int found = Array.BinarySearch(_starts, place);
        return Math.Clamp(found < 0 ? ~found - 1 : found, 0, Lines - 1);
    }

    private readonly record struct Line(int First, int Columns, float Size);
}
