using System.Numerics;

namespace Studio.Engine;

public sealed partial class RecyclingList
{
    /// <summary>Shadows of cells just outside the view still reach into it.</summary>
    private const float Margin = 40;

    private readonly Dictionary<int, RecyclingCell> _shown = [];
    private readonly Dictionary<string, List<RecyclingCell>> _spare = [];
    private Vector2 _size;
    private bool _isShowing;
    private bool _isReady;

    private float ViewSize => Along(Transform.Size);

    /// <summary>Queries the delegate again and scrolls to a share of the list.</summary>
    public void Reload(float at = 0)
    {
        MeasureAnew();
        View.Position = Vector(at * ScrollSize);
        ShowCells();
    }

    /// <summary>Queries the delegate again, without interrupting a drag or a fling.</summary>
    private void ReloadInPlace()
    {
        MeasureAnew();
        if (!View.IsDragged && ScrollPosition > ScrollSize)
        {
            ScrollPosition = ScrollSize;
        }

        ShowCells();
    }

    private void MeasureAnew()
    {
        Prepare();
        (View.Horizontal, View.Vertical) = (Horizontal, !Horizontal);
        App.Scene.SettleLayout();
        // In reverse order, so that each view is reused for the same cell.
        foreach (int cell in _shown.Keys.OrderDescending().ToArray())
        {
            Release(cell);
        }

        _places = Delegate is null ? null : Measure(Delegate);
        ShowSize();
    }

    /// <summary>Updates all visible views with their current data.</summary>
    public void RefreshViews()
    {
        foreach (var view in VisibleViews.ToArray())
        {
            view.RefreshCellView();
        }
    }

    /// <summary>Removes all cells and spare views.</summary>
    public void Clear()
    {
        foreach (int cell in _shown.Keys.ToArray())
        {
            Release(cell);
        }

        foreach (var view in _spare.Values.SelectMany(views => views))
        {
            view.SceneObject.Destroy();
        }

        _spare.Clear();
        _places = null;
        ShowSize();
    }

    /// <summary>Returns a view for a template: a spare one with the same identifier, or a new copy.</summary>
    public RecyclingCell GetCellView(RecyclingCell template)
    {
        RecyclingCell view;
        if (_spare.TryGetValue(template.CellIdentifier, out var spare) && spare.Count > 0)
        {
            view = spare[^1];
            spare.RemoveAt(spare.Count - 1);
        }
        else
        {
            view = template.MakeView(View.Content.SceneObject);
            view.SceneObject.GetOrAddComponent<PictureBoundary>();
        }

        view.SceneObject.SetActive(true);
        return view;
    }

    protected internal override void Awake() => Prepare();

    protected internal override void Update()
    {
        if (_places is not null && Transform.Size != _size)
        {
            ShowSize();
            ShowCells();
        }
    }

    /// <summary>Sets up the scroll view once. A hidden list may be filled before it awakes.</summary>
    private void Prepare()
    {
        if (_isReady)
        {
            return;
        }

        _isReady = true;
        View.KeepsRows = false;
        // A copy of a list in use also contains copies of its views.
        foreach (var old in View.Content.SceneObject.Children.Where(child => child.GetComponent<RecyclingCell>() is not null).ToArray())
        {
            old.Destroy();
        }

        if (View.Content.SceneObject.LayoutItem is { } item)
        {
            View.Content.SceneObject.Destroy(item);
        }

        View.Scrolled += OnScrolled;
    }

    private void OnScrolled()
    {
        ShowCells();
        Scrolled?.Invoke();
    }

    private CellPlaces Measure(IListDelegate source)
    {
        float before = Horizontal ? Padding.Left : Padding.Top;
        float after = Horizontal ? Padding.Right : Padding.Bottom;
        return new CellPlaces(
            source.GetNumberOfCells(this), before, after, Spacing, i => source.GetCellViewSize(this, i), i => source.GetCellsInLine(this, i));
    }

    /// <summary>Adapts the content and the visible cells to the list's size.</summary>
    private void ShowSize()
    {
        _size = Transform.Size;
        float length = _places?.Length ?? 0;
        View.Content.SizeDelta = Horizontal ? new Vector2(length, 0) : new Vector2(0, length);
        foreach (var (cell, view) in _shown)
        {
            Place(view, cell);
        }
    }

    /// <summary>Removes views that have scrolled out of sight, and requests those that have come into view.</summary>
    private void ShowCells()
    {
        if (_isShowing || _places is not { } places || Delegate is null)
        {
            return;
        }

        if (places.Count == 0)
        {
            HideSpare();
            return;
        }

        _isShowing = true;
        try
        {
            float position = ScrollPosition;
            int first = places.FirstOf(places.LineAt(position - Margin));
            int last = places.FirstOf(places.LineAt(position + ViewSize + Margin) + 1) - 1;
            foreach (int cell in _shown.Keys.Where(cell => cell < first || cell > last).ToArray())
            {
                Release(cell);
            }

            bool isNew = false;
            for (int cell = first; cell <= last; cell++)
            {
                if (!_shown.ContainsKey(cell) && Delegate.GetCellView(this, cell, cell) is { } view)
                {
                    view.DataIndex = cell;
                    _shown[cell] = view;
                    Place(view, cell);
                    isNew = true;
                }
            }

            HideSpare();
            if (isNew)
            {
                // Each cell's shadow is drawn over the previous cell, never over the next one.
                foreach (var view in VisibleViews)
                {
                    view.SceneObject.MoveToFront();
                }
            }
        }
        finally
        {
            _isShowing = false;
        }
    }

    private void HideSpare()
    {
        foreach (var view in _spare.Values.SelectMany(views => views))
        {
            view.SceneObject.SetActive(false);
        }
    }

    private void Release(int cell)
    {
        _shown.Remove(cell, out var view);
        if (view.Exists())
        {
            if (!_spare.TryGetValue(view.CellIdentifier, out var spare))
            {
                _spare[view.CellIdentifier] = spare = [];
            }

            spare.Add(view);
        }
    }

    private void Place(RecyclingCell view, int cell)
    {
        var places = _places!;
        int line = places.LineOf(cell);
        int column = cell - places.FirstOf(line);
        float before = Horizontal ? Padding.Top : Padding.Left;
        float across = Across(places.ColumnsOf(line));
        float side = before + column * (across + Spacing);
        var t = view.Transform;
        var size = Horizontal ? new Vector2(places.SizeOf(line), across) : new Vector2(across, places.SizeOf(line));
        var corner = Horizontal ? new Vector2(places.StartOf(line), -side) : new Vector2(side, -places.StartOf(line));
        t.AnchorMin = t.AnchorMax = new Vector2(0, 1);
        t.SizeDelta = size;
        t.AnchoredPosition = corner + new Vector2(t.Pivot.X * size.X, (t.Pivot.Y - 1) * size.Y);
    }

    /// <summary>Returns the width of a cell, or its height in a horizontal list.</summary>
    private float Across(int columns) =>
        ((Horizontal ? Transform.Height - Padding.Total.Y : Transform.Width - Padding.Total.X) - (columns - 1) * Spacing) / columns;

    /// <summary>Sets a row's width, or in a horizontal list its height, to that of the cells.</summary>
    internal void FitAcross(RectTransform row)
    {
        row.AnchorMin = row.AnchorMax = new Vector2(0, 1);
        float across = Across(Math.Max(1, Columns));
        row.SetSize(Horizontal ? new Vector2(row.Width, across) : new Vector2(across, row.Height));
    }

    private float Along(Vector2 v) => Horizontal ? v.X : v.Y;

    private Vector2 Vector(float along) => Horizontal ? new Vector2(along, 0) : new Vector2(0, along);
}
