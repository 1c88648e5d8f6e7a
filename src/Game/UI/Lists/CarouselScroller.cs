using Studio.Engine;

namespace Studio.Game;

/// <summary>An endless row of items that the player can drag. Items move through a few fixed positions, and one always stops in the middle.</summary>
public sealed partial class CarouselScroller : Component
{
    /// <summary>The fixed positions from left to right, at least two.</summary>
    public List<PlacementMarker> ItemPlacementMarkers = [];

    /// <summary>Distance that a finger moves to scroll by one item.</summary>
    public float ScrollSpeed = 400;

    public float AnimDuration = 0.5f;

    /// <summary>How far a flick scrolls: the movement in the drag's last frame is multiplied by this factor.</summary>
    public float AnimFlingSpeed = 20;

    /// <summary>Whether a flick scrolls by only one item, however fast it is.</summary>
    public bool TurnsOneByOne;

    public Curve AnimCurve = Curve.Parse("0 0, 0.35 0.78, 1 1");

    private Dictionary<int, List<CarouselScrollerItem>> _lastActiveItems = [];
    private Dictionary<int, List<CarouselScrollerItem>> _tempActiveItems = [];
    private readonly Dictionary<string, List<CarouselScrollerItem>> _pooledItems = [];
    private int _itemIndex;
    private float _itemIndexOffset;

    /// <summary>Raised when the row has moved.</summary>
    public event Action? OnScrolled;

    public event Action? OnDragBegin;

    public event Action? OnDragEnd;

    public ICarouselScrollerDelegate? Delegate { get; set; }

    public int ItemIndex => FixIndex(Nearest(Position));

    /// <summary>The data index of the item in the middle.</summary>
    public int MiddleIndex => FixIndex(Nearest(Position) - 1 + ItemPlacementMarkers.Count / 2);

    /// <summary>The data index of the item that is in the middle, or moving there.</summary>
    public int AimedIndex => _isAnimating ? FixIndex((int)_animToIndex - Centering) : MiddleIndex;

    private float Position => _itemIndex + _itemIndexOffset;

    private int Centering => 1 - ItemPlacementMarkers.Count / 2;

    public void Init()
    {
        _lastActiveItems.Clear();
        _tempActiveItems.Clear();
        _pooledItems.Clear();
        ResetItemIndex();
    }

    /// <summary>Puts the first item in the middle. Takes effect when the row is next drawn.</summary>
    public void ResetItemIndex() => (_itemIndex, _itemIndexOffset) = (0, Centering);

    /// <summary>Reloads all items from the delegate, and shows the item with this index in the middle.</summary>
    public void Reload(int middle = 0)
    {
        foreach (var item in _lastActiveItems.Values.SelectMany(items => items).ToList())
        {
            RecycleItem(item);
        }

        _lastActiveItems.Clear();
        ScrollToItem(middle, center: true, immediate: true);
    }

    /// <summary>Wraps an index around, so that it is valid for the data.</summary>
    public int FixIndex(int index)
    {
        int count = Delegate?.GetItemCount() ?? 0;
        return count <= 0 ? 0 : ((index % count) + count) % count;
    }

    /// <param name="center">Whether the item moves to the middle instead of the first position.</param>
    /// <param name="immediate">Whether to skip the animation.</param>
    public void ScrollToItem(int index, bool center, bool immediate)
    {
        int shift = center ? Centering : 0;
        if (immediate)
        {
            _isAnimating = false;
            (_itemIndex, _itemIndexOffset) = (index, shift);
            Render();
        }
        else
        {
            Animate(index + shift);
        }
    }

    /// <summary>Moves an item to the middle, in the shorter direction.</summary>
    public void TurnTo(int index)
    {
        int count = Delegate?.GetItemCount() ?? 0;
        int steps = FixIndex(index - MiddleIndex);
        Animate(Nearest(Position) + (steps > count / 2 ? steps - count : steps));
    }

    /// <summary>Returns a pooled item of the template's kind, or a new copy of the template.</summary>
    public CarouselScrollerItem RecycleOrCreateItem(CarouselScrollerItem template)
    {
        if (!TryGetItemFromPool(template.CellIdentifier, out var item))
        {
            item = (CarouselScrollerItem)template.MakeView(SceneObject);
            item.SceneObject.GetOrAddComponent<PictureBoundary>();
        }

        ShowItem(item, true);
        item.SceneObject.SetActive(true);
        return item;
    }

    public bool TryGetItemFromPool(string cellIdentifier, out CarouselScrollerItem item)
    {
        if (_pooledItems.TryGetValue(cellIdentifier, out var pool) && pool.Count > 0)
        {
            item = pool[0];
            pool.RemoveAt(0);
            return true;
        }

        item = null!;
        return false;
    }

    /// <summary>Hides an item and returns it to the pool.</summary>
    public void RecycleItem(CarouselScrollerItem item)
    {
        ShowItem(item, false);
        Add(_pooledItems, item.CellIdentifier, item);
    }

    private static void ShowItem(CarouselScrollerItem item, bool isShown)
    {
        var group = item.CanvasGroup;
        group.Alpha = isShown ? 1 : 0;
        group.IsInteractable = group.BlocksTouches = isShown;
    }

    private static int Nearest(float value) => (int)MathF.Round(value);

    private static void Add<TKey>(Dictionary<TKey, List<CarouselScrollerItem>> lists, TKey key, CarouselScrollerItem item)
        where TKey : notnull
    {
        if (!lists.TryGetValue(key, out var list))
        {
            lists[key] = list = [];
        }

        list.Add(item);
    }
}
