using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// An endless row of items that a finger turns: they move along a few fixed places, and one always comes to rest in the middle.
/// </summary>
public sealed partial class CarouselScroller : Component
{
    /// <summary>The places from left to right, at least two.</summary>
    public List<PlacementMarker> ItemPlacementMarkers = [];

    /// <summary>How far a finger moves for one item.</summary>
    public float ScrollSpeed = 400;

    public float AnimDuration = 0.5f;

    /// <summary>How many items further a last movement of one item throws the row.</summary>
    public float AnimFlingSpeed = 20;

    /// <summary>A flick moves on by one, however hard it is.</summary>
    public bool TurnsOneByOne;

    public Curve AnimCurve = Curve.Parse("0 0, 0.35 0.78, 1 1");

    private Dictionary<int, List<CarouselScrollerItem>> _lastActiveItems = [];
    private Dictionary<int, List<CarouselScrollerItem>> _tempActiveItems = [];
    private readonly Dictionary<string, List<CarouselScrollerItem>> _pooledItems = [];
    private int _itemIndex;
    private float _itemIndexOffset;

    /// <summary>The row moved.</summary>
    public event Action? OnScrolled;

    public event Action? OnDragBegin;

    public event Action? OnDragEnd;

    public ICarouselScrollerDelegate? Delegate { get; set; }

    public int ItemIndex => FixIndex(Nearest(Position));

    /// <summary>The data of the item in the middle.</summary>
    public int MiddleIndex => FixIndex(Nearest(Position) - 1 + ItemPlacementMarkers.Count / 2);

    /// <summary>The data of the item that is in the middle, or on its way there.</summary>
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

    /// <summary>Brings the first item into the middle with the next step.</summary>
    public void ResetItemIndex() => (_itemIndex, _itemIndexOffset) = (0, Centering);

    /// <summary>Asks the delegate for everything anew, and shows the item of this index in the middle.</summary>
    public void Reload(int middle = 0)
    {
        foreach (var item in _lastActiveItems.Values.SelectMany(items => items).ToList())
        {
            RecycleItem(item);
        }

        _lastActiveItems.Clear();
        ScrollToItem(middle, center: true, immediate: true);
    }

    /// <summary>The data index for a number that counts on beyond the ends.</summary>
    public int FixIndex(int index)
    {
        int count = Delegate?.GetItemCount() ?? 0;
        return count <= 0 ? 0 : ((index % count) + count) % count;
    }

    /// <param name="center">The item comes into the middle, not to the first place.</param>
    /// <param name="immediate">Without a movement.</param>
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

    /// <summary>Turns an item into the middle, the shorter way round.</summary>
    public void TurnTo(int index)
    {
        int count = Delegate?.GetItemCount() ?? 0;
        int steps = FixIndex(index - MiddleIndex);
        Animate(Nearest(Position) + (steps > count / 2 ? steps - count : steps));
    }

    /// <summary>An idle item of the template's kind, or a new copy of it.</summary>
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

    /// <summary>Keeps an item for later, unseen.</summary>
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
