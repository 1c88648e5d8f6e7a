namespace Studio.Engine;

/// <summary>
/// Where the cells of a list begin along its direction. Numbers beyond the last cell go round again, for lists that loop.
/// </summary>
internal sealed class CellPlaces
{
    private readonly float[] _starts;
    private readonly float[] _sizes;

    /// <summary>Lays lines of so many cells behind each other; a line is as long as its longest cell.</summary>
    public CellPlaces(int count, int columns, float before, float after, float spacing, Func<int, float> sizeOf)
    {
        Count = count;
        Columns = columns;
        Spacing = spacing;
        _starts = new float[(count + columns - 1) / columns];
        _sizes = new float[_starts.Length];
        double at = before;
        for (int i = 0; i < count; i++)
        {
            int line = i / columns;
            _sizes[line] = MathF.Max(_sizes[line], sizeOf(i));
            if (i == count - 1 || i % columns == columns - 1)
            {
                _starts[line] = (float)at;
                at += _sizes[line] + spacing;
            }
        }

        Round = (float)at - before;
        Length = (float)at + after - (count > 0 ? spacing : 0);
    }

    public int Count { get; }

    public int Columns { get; }

    public float Spacing { get; }

    /// <summary>From the start of the list to its end.</summary>
    public float Length { get; }

    /// <summary>From the first cell to where it comes again.</summary>
    public float Round { get; }

    public int Lines => _starts.Length;

    public float StartOf(int line) => Rounds(line) * Round + _starts[line - Rounds(line) * Lines];

    public float SizeOf(int line) => _sizes[line - Rounds(line) * Lines];

    /// <summary>The line at a place, the gap behind it included.</summary>
    public int LineAt(float place, bool loops)
    {
        int rounds = loops && Round > 0 ? (int)MathF.Floor((place - _starts[0]) / Round) : 0;
        int found = Array.BinarySearch(_starts, place - rounds * Round);
        return rounds * Lines + Math.Clamp(found < 0 ? ~found - 1 : found, 0, Lines - 1);
    }

    /// <summary>The index of the data behind a cell's number.</summary>
    public int DataIndex(int cell)
    {
        int index = cell % Count;
        return index < 0 ? index + Count : index;
    }

    private int Rounds(int line) => (int)Math.Floor((double)line / Lines);
}
