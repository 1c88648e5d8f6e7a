using Studio.Engine;

namespace Studio.Game;

/// <summary>The cards of the features that are open. They turn in a ring, by a finger, a click or by themselves.</summary>
public sealed class LobbyCarouselView : BaseScrollerCellView<LobbyCarouselData>, ICarouselScrollerDelegate
{
    /// <summary>The cards rest while a pointer is this close to them.</summary>
    private const float Nearness = 60;

    public CarouselScroller Scroller = null!;

    /// <summary>Turn the cards for whoever has a mouse near them.</summary>
    public SceneObject Arrows = null!;

    public CarouselDot DotTemplate = null!;
    public float TimeToAutoScrollFirst = 6;
    public float TimeToAutoScroll = 5;

    private readonly List<CarouselDot> _dotInstances = [];
    private List<CarouselScrollerItemData> _carouselItems = [];
    private bool _autoScrollEnabled = true;
    private float _autoScrollTimer;

    /// <summary>The player has the cards before them, and no reload takes away the one in front.</summary>
    private bool _isSeen;

    /// <summary>The card in the middle.</summary>
    public CarouselScrollerItemData? InFront => _carouselItems.ElementAtOrDefault(Scroller.MiddleIndex);

    /// <summary>The cards that the player shall see now, in their order.</summary>
    public static List<CarouselItemType> GetRequestedListItemTypes() => [.. Features.SelectMany(feature => feature.Cards)];

    /// <summary>What has a row above the matches or a button of its own doesn't stand here, too.</summary>
    private static IEnumerable<GameFeature> Features => GameFeatures.Cards.Where(feature =>
        !feature.Events.Any(timed => timed.CardAboveMatches is not null) && GameState.FeatureBar?.HasOwnButton(feature) != true);

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        ReloadData();
    }

    /// <summary>Shows the cards as they are now. Whoever comes home finds a prize in front, or else that card whose turn it is.</summary>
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

    /// <summary>Brings the first card of a kind into the middle at once.</summary>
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
        // Nobody taps on a card that is just passing on.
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

    /// <summary>Turns to the next card that has something for the player now. The others are there for whoever looks for them.</summary>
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
