namespace Studio.Engine;

/// <summary>
/// Where the cells of a list stand: how they share lines, and where these begin along the list's direction. Numbers beyond the last
/// cell go round again, for lists that loop.
/// </summary>
internal sealed class CellPlaces
{
    /// <summary>The line of each cell.</summary>
    private readonly int[] _lines;
    private readonly List<Line> _places = [];
    private readonly float[] _starts;

    /// <summary>Lays lines behind each other; a line is as long as its longest cell.</summary>
    /// <param name="before">Room before the first line.</param>
    /// <param name="after">Room behind the last line.</param>
    /// <param name="spacing">Room between lines.</param>
    /// <param name="sizeOf">The length of a cell.</param>
    /// <param name="columnsOf">How many cells of its kind share a line with a cell.</param>
    public CellPlaces(int count, float before, float after, float spacing, Func<int, float> sizeOf, Func<int, int> columnsOf)
    {
        Count = count;
        Spacing = spacing;
        _lines = new int[count];
        for (int i = 0; i < count; i++)
        {
            int columns = Math.Max(1, columnsOf(i));
            if (_places.Count == 0 || _places[^1].Columns != columns || i - _places[^1].First == columns)
            {
                _places.Add(new Line(i, columns));
            }

            _lines[i] = _places.Count - 1;
            _places[^1].Size = MathF.Max(_places[^1].Size, sizeOf(i));
        }

        double at = before;
        _starts = new float[_places.Count];
        for (int line = 0; line < _starts.Length; line++)
        {
            _starts[line] = (float)at;
            at += _places[line].Size + spacing;
        }

        Round = (float)at - before;
        Length = (float)at + after - (count > 0 ? spacing : 0);
    }

    public int Count { get; }

    public float Spacing { get; }

    /// <summary>The length of the whole list.</summary>
    public float Length { get; }

    /// <summary>The length after which the first cell comes again, in a list that loops.</summary>
    public float Round { get; }

    private int Lines => _starts.Length;

    public float StartOf(int line) => Rounds(line, Lines) * Round + _starts[Within(line, Lines)];

    public float SizeOf(int line) => _places[Within(line, Lines)].Size;

    /// <summary>How many cells have room in a line.</summary>
    public int ColumnsOf(int line) => _places[Within(line, Lines)].Columns;

    /// <summary>The number of a line's first cell.</summary>
    public int FirstOf(int line) => Rounds(line, Lines) * Count + _places[Within(line, Lines)].First;

    public int LineOf(int cell) => Rounds(cell, Count) * Lines + _lines[DataIndex(cell)];

    /// <summary>The line at a place, the gap behind it included.</summary>
    public int LineAt(float place, bool loops)
    {
        int rounds = loops && Round > 0 ? (int)MathF.Floor((place - _starts[0]) / Round) : 0;
        int found = Array.BinarySearch(_starts, place - rounds * Round);
        return rounds * Lines + Math.Clamp(found < 0 ? ~found - 1 : found, 0, Lines - 1);
    }

    /// <summary>The index of the data behind a cell's number.</summary>
    public int DataIndex(int cell) => Within(cell, Count);

    private static int Within(int number, int count) => number - Rounds(number, count) * count;

    private static int Rounds(int number, int count) => (int)Math.Floor((double)number / count);

    private sealed record Line(int First, int Columns)
    {
        public float Size { get; set; }
    }
}
