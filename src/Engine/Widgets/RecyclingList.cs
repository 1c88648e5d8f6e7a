namespace Studio.Engine;

/// <summary>
/// A list or grid of any length that has views only for the cells in sight: a delegate tells it how many there are, how large
/// each is, and fills a view for each that comes into sight.
/// </summary>
public sealed partial class RecyclingList : Component
{
    /// <summary>Cells stand side by side instead of below each other.</summary>
    public bool Horizontal;

    /// <summary>How many cells share a line; more than one make a grid.</summary>
    public int Columns = 1;

    public float Spacing;

    /// <summary>Room before the first and after the last cell, and at the sides.</summary>
    public Insets Padding;

    private ScrollView? _view;
    private CellPlaces? _places;

    /// <summary>The list moved, by whatever cause.</summary>
    public event Action? Scrolled;

    public IListDelegate? Delegate { get; set; }

    /// <summary>The scrolling part, with its drag events and the position of its content.</summary>
    public ScrollView View => _view ??= GetComponent<ScrollView>() ?? throw new InvalidOperationException($"{Path} has no ScrollView.");

    public int Count => _places?.Count ?? 0;

    /// <summary>How far the list is scrolled, in units; the furthest is <see cref="ScrollSize"/>.</summary>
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

    /// <summary>Where a cell begins, in units from the start of the list.</summary>
    public float PositionOf(int dataIndex) => _places is { Count: > 0 } places ? places.StartOf(places.LineOf(dataIndex)) : 0;

    /// <summary>The view that shows the data of an index, or null while it is out of sight.</summary>
    public RecyclingCell? ViewAt(int dataIndex) => _shown.Values.FirstOrDefault(cell => cell.DataIndex == dataIndex);

    /// <summary>The views in sight, in their order.</summary>
    public IEnumerable<RecyclingCell> VisibleViews => _shown.OrderBy(pair => pair.Key).Select(pair => pair.Value);

    /// <summary>
    /// Moves to a cell: the point at a part of the cell (0 its start, 1 its end) comes to that part of the view. The callback comes when
    /// the list has arrived.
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

    /// <summary>A point of a line; with the spacing counted, its end is where the next line begins.</summary>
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
