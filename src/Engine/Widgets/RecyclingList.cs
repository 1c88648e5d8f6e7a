namespace Studio.Engine;

/// <summary>
/// A list or grid of any length that only has views for the visible cells. A delegate provides the number of cells, their sizes, and a filled view
/// for each that comes into view.
/// </summary>
public sealed partial class RecyclingList : Component
{
    /// <summary>Cells are placed side by side instead of below each other.</summary>
    public bool Horizontal;

    /// <summary>How many cells share a line. More than one make a grid.</summary>
    public int Columns = 1;

    public float Spacing;

    /// <summary>Padding before the first cell, after the last one, and at the sides.</summary>
    public Insets Padding;

    private ScrollView? _view;
    private CellPlaces? _places;

    /// <summary>Raised when the list moves for any reason.</summary>
    public event Action? Scrolled;

    public IListDelegate? Delegate { get; set; }

    /// <summary>The scroll view with its drag events and content position.</summary>
    public ScrollView View => _view ??= GetComponent<ScrollView>() ?? throw new InvalidOperationException($"{Path} has no ScrollView.");

    public int Count => _places?.Count ?? 0;

    /// <summary>The scroll position in units, at most <see cref="ScrollSize"/>.</summary>
    public float ScrollPosition
    {
        get => Along(View.Position);
        set => View.Position = Vector(value);
    }

    /// <summary>The scroll position at the list's end.</summary>
    public float ScrollSize => MathF.Max(0, (_places?.Length ?? 0) - ViewSize);

    /// <summary>0 at the first cell, 1 at the last.</summary>
    public float NormalizedPosition
    {
        get => ScrollSize > 0 ? ScrollPosition / ScrollSize : 0;
        set => ScrollPosition = value * ScrollSize;
    }

    /// <summary>Returns where a cell starts, in units from the start of the list.</summary>
    public float PositionOf(int dataIndex) => _places is { Count: > 0 } places ? places.StartOf(places.LineOf(dataIndex)) : 0;

    /// <summary>Returns the view that shows the data at an index, or null if it isn't visible.</summary>
    public RecyclingCell? ViewAt(int dataIndex) => _shown.Values.FirstOrDefault(cell => cell.DataIndex == dataIndex);

    /// <summary>The visible views in order.</summary>
    public IEnumerable<RecyclingCell> VisibleViews => _shown.OrderBy(pair => pair.Key).Select(pair => pair.Value);

    /// <summary>
    /// Scrolls to a cell, so that a point of the cell (0 its start, 1 its end) is at the given share of the view. Calls back on arrival.
    /// </summary>
    public void JumpTo(int dataIndex, float viewOffset = 0, float cellOffset = 0, bool countsSpacing = true, Ease ease = Ease.Linear, float seconds = 0, Action? arrived = null)
    {
        if (_places is { Count: > 0 } places)
        {
            int line = places.LineOf(Math.Clamp(dataIndex, 0, places.Count - 1));
            float to = PlaceIn(line, cellOffset, countsSpacing) - ViewSize * viewOffset;
            Glide(to, ease, seconds, arrived);
        }
        else
        {
            arrived?.Invoke();
        }
    }

    /// <summary>Returns a position within a line. If spacing counts, the line ends where the next one starts.</summary>
    private float PlaceIn(int line, float part, bool countsSpacing) =>
        _places!.StartOf(line) + _places.SizeOf(line) * part + (countsSpacing ? _places.Spacing * MathF.Max(0, 2 * part - 1) : 0);

    private void Glide(float to, Ease ease, float seconds, Action? arrived)
    {
        var jump = View.ScrollTo(Vector(to), seconds, ease);
        if (jump.IsAlive && arrived is not null)
        {
            jump.OnComplete(arrived);
        }
        else
        {
            arrived?.Invoke();
        }
    }
}
