using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The carousel with the cards of the unlocked features. It wraps around, and turns by dragging, by its arrows and dots, or automatically.
/// </summary>
public sealed class LobbyCarouselView : BaseScrollerCellView<LobbyCarouselData>, ICarouselScrollerDelegate
{
    /// <summary>The carousel doesn't turn automatically while a pointer is this close to it.</summary>
    private const float Nearness = 60;

    public CarouselScroller Scroller = null!;

    /// <summary>Arrows that turn the carousel, shown while the mouse is near.</summary>
    public SceneObject Arrows = null!;

    public CarouselDot DotTemplate = null!;
    public float TimeToAutoScrollFirst = 6;
    public float TimeToAutoScroll = 5;

    private readonly List<CarouselDot> _dotInstances = [];
    private List<CarouselScrollerItemData> _carouselItems = [];
    private bool _autoScrollEnabled = true;
    private float _autoScrollTimer;

    /// <summary>True once the carousel has been shown. A reload then keeps the same card in front.</summary>
    private bool _isSeen;

    /// <summary>The card in the middle.</summary>
    public CarouselScrollerItemData? InFront => _carouselItems.ElementAtOrDefault(Scroller.MiddleIndex);

    /// <summary>Returns the types of all cards that are currently available, in order.</summary>
    public static List<CarouselItemType> GetRequestedListItemTypes() => [.. Features.SelectMany(feature => feature.Cards)];

    /// <summary>Features that have a row above the matches or their own button have no card.</summary>
    private static IEnumerable<GameFeature> Features => GameFeatures.Cards.Where(feature =>
        !feature.Events.Any(timed => timed.CardAboveMatches is not null) && GameState.FeatureBar?.HasOwnButton(feature) != true);

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        ReloadData();
    }

    /// <summary>Updates the cards. When the player comes home, a card with a prize is in front, otherwise the next card in turn.</summary>
    public void ReloadData()
    {
        var front = _isSeen ? InFront : null;
        _isSeen = true;
        _autoScrollTimer = TimeToAutoScrollFirst;
        _carouselItems = [.. Features.SelectMany(feature => feature.CardItems)];
        int middle = front is null ? -1 : _carouselItems.FindIndex(front.IsSame);
        Scroller.Reload(middle >= 0 ? middle : ChooseFront());
        ShowDots();
    }

    public int GetItemCount() => _carouselItems.Count;

    public CarouselScrollerItem GetItem(CarouselScroller scroller, int dataIndex)
    {
        var item = _carouselItems[dataIndex];
        var card = scroller.RecycleOrCreateItem(ServiceLocator.AssetManager.LoadTemplate<CarouselScrollerItem>(item.Card!.Layout));
        card.Transform.AnchorMin = new(0, 0.5f);
        card.Transform.AnchorMax = new(1, 0.5f);
        card.Transform.SizeDelta = new(0, scroller.Transform.Height);
        card.OnRefreshNeeded = ReloadData;
        card.Setup(item);
        return card;
    }

    /// <summary>Shows the first card of a type, without animation.</summary>
    public void ScrollToItemType(string name)
    {
        int index = _carouselItems.FindIndex(item => item.Card?.Name == name);
        if (index >= 0)
        {
            Scroller.ScrollToItem(index, center: true, immediate: true);
        }
    }

    public void ToggleAutoScroll(bool on) => _autoScrollEnabled = on;

    protected override void Awake()
    {
        Scroller.Delegate = this;
        Scroller.OnScrolled += SetActiveCarouselDot;
        Scroller.OnDragBegin += () => ToggleAutoScroll(false);
        Scroller.OnDragEnd += () =>
        {
            ToggleAutoScroll(true);
            _autoScrollTimer = TimeToAutoScroll;
        };
    }

    protected override void OnDisable() => _isSeen = false;

    protected override void Update()
    {
        // While the pointer is near, keep the card in place, so that the player taps the right one.
        bool isNear = App.Input.IsNear(Transform, Nearness);
        Arrows.SetActive(isNear && App.Input.HasMouse && _carouselItems.Count > 1);
        if (isNear)
        {
            _autoScrollTimer = MathF.Max(_autoScrollTimer, TimeToAutoScroll);
            return;
        }

        if (_carouselItems.Count < 2 || !_autoScrollEnabled || ServiceLocator.UXScripts.IsScriptActive)
        {
            return;
        }

        _autoScrollTimer -= App.Clock.DeltaTime;
        if (_autoScrollTimer <= 0)
        {
            GoOn();
        }
    }

    /// <summary>Turns to the next card that has something for the player now. The other cards are only shown if the player turns to them.</summary>
    private void GoOn()
    {
        _autoScrollTimer = TimeToAutoScroll;
        for (int i = 1; i < _carouselItems.Count; i++)
        {
            int next = (Scroller.MiddleIndex + i) % _carouselItems.Count;
            if (_carouselItems[next].News > CardNews.Rests)
            {
                Scroller.TurnTo(next);
                return;
            }
        }
    }

    private int ChooseFront()
    {
        var best = _carouselItems.Select(item => item.News).DefaultIfEmpty().Max();
        if (Turns.Choose(_carouselItems.Where(item => item.News == best), NameOf) is not { } chosen)
        {
            return 0;
        }

        Turns.End(NameOf(chosen));
        return _carouselItems.IndexOf(chosen);

        static string NameOf(CarouselScrollerItemData item) => "card_" + item.Card!.Name;
    }

    private void OnBackClicked() => Scroller.TurnTo(Scroller.AimedIndex - 1);

    private void OnForwardClicked() => Scroller.TurnTo(Scroller.AimedIndex + 1);

    private void ShowDots()
    {
        while (_dotInstances.Count < _carouselItems.Count)
        {
            int index = _dotInstances.Count;
            var dot = DotTemplate.SceneObject.Clone(DotTemplate.SceneObject.Parent).GetComponent<CarouselDot>()!;
            dot.Clicked += () => Scroller.TurnTo(index);
            _dotInstances.Add(dot);
        }

        for (int i = 0; i < _dotInstances.Count; i++)
        {
            _dotInstances[i].SafeSetActive(_carouselItems.Count > 1 && i < _carouselItems.Count);
        }

        SetActiveCarouselDot();
    }

    private void SetActiveCarouselDot()
    {
        for (int i = 0; i < _dotInstances.Count; i++)
        {
            _dotInstances[i].Toggle(i == Scroller.MiddleIndex);
        }
    }
}
