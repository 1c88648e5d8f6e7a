using Studio.Engine;

namespace Studio.Game;

/// <summary>The cards of the features that are open. Several turn in a ring, by a finger or by themselves.</summary>
public sealed class LobbyCarouselView : BaseScrollerCellView<LobbyCarouselData>
{
    private const float TurnSeconds = 0.6f;

    /// <summary>The cards rest while a pointer is this close to them.</summary>
    private const float Nearness = 60;

    public RecyclingList Scroller = null!;

    public CarouselDot DotTemplate = null!;
    public float TimeToAutoScrollFirst = 6;
    public float TimeToAutoScroll = 5;

    private readonly List<CarouselDot> _dotInstances = [];
    private List<CarouselScrollerItemData> _carouselItems = [];
    private bool _autoScrollEnabled = true;
    private float _autoScrollTimer;

    /// <summary>The cards that the player shall see now, in their order.</summary>
    public static List<CarouselItemType> GetRequestedListItemTypes()
    {
        var types = new List<CarouselItemType>();
        foreach (var feature in GameFeatures.Cards)
        {
            types.InsertRange(feature.IsCardUrgent ? 0 : types.Count, feature.Cards);
        }

        return types;
    }

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        ReloadData();
    }

    public void ReloadData()
    {
        _autoScrollTimer = TimeToAutoScrollFirst;
        _carouselItems = [.. GetRequestedListItemTypes().SelectMany(CreateItems)];
        bool many = _carouselItems.Count > 1;
        Scroller.IsLooping = Scroller.IsSnapping = Scroller.View.Horizontal = many;
        Scroller.Show(_carouselItems, TemplateOf, Fill);
        ShowDots(many);
    }

    internal static List<SuggestedMatch> GetSuggestedMatches()
    {
        var suggested = new List<SuggestedMatch>();
        ServiceLocator.SuggestedMatchManager.GetSuggestedMatches(suggested, 0);
        return suggested;
    }

    /// <summary>Most kinds have one card; each suggested opponent has one, too.</summary>
    private static IEnumerable<CarouselScrollerItemData> CreateItems(CarouselItemType type) => type == SuggestedMatchesFeature.Card
        ? GetSuggestedMatches().Select(match => new CarouselScrollerItemData { Card = type, SuggestedMatch = match })
        : [new CarouselScrollerItemData { Card = type }];

    /// <summary>Brings the first card of a kind into the middle at once.</summary>
    public void ScrollToItemType(string name)
    {
        int index = _carouselItems.FindIndex(item => item.Card?.Name == name);
        if (index >= 0)
        {
            Turn(index, 0);
        }
    }

    public void ToggleAutoScroll(bool on) => _autoScrollEnabled = on;

    protected override void Awake()
    {
        Scroller.Scrolled += () => SetActiveCarouselDot(Scroller.MiddleIndex);
        Scroller.View.DragBegan += () => ToggleAutoScroll(false);
        Scroller.View.DragEnded += () =>
        {
            ToggleAutoScroll(true);
            _autoScrollTimer = TimeToAutoScroll;
        };
    }

    protected override void Update()
    {
        if (_carouselItems.Count < 2 || !_autoScrollEnabled || ServiceLocator.UXScripts.IsScriptActive)
        {
            return;
        }

        if (App.Input.IsNear(Transform, Nearness))
        {
            // Nobody taps on a card that is just passing on.
            _autoScrollTimer = MathF.Max(_autoScrollTimer, TimeToAutoScroll);
            return;
        }

        _autoScrollTimer -= App.Clock.DeltaTime;
        if (_autoScrollTimer <= 0)
        {
            _autoScrollTimer = TimeToAutoScroll;
            Turn((Scroller.MiddleIndex + 1) % _carouselItems.Count, TurnSeconds);
        }
    }

    private void Turn(int index, float seconds) => Scroller.JumpTo(index, 0.5f, 0.5f, ease: Ease.InOutQuad, seconds: seconds);

    private static CarouselScrollerItem TemplateOf(CarouselScrollerItemData item) => ServiceLocator.AssetManager.LoadTemplate<CarouselScrollerItem>(item.Card!.Layout);

    private void Fill(CarouselScrollerItem card, CarouselScrollerItemData item)
    {
        card.OnRefreshNeeded = ReloadData;
        card.Setup(item);
    }

    private void ShowDots(bool many)
    {
        while (_dotInstances.Count < _carouselItems.Count)
        {
            _dotInstances.Add(DotTemplate.SceneObject.Clone(DotTemplate.SceneObject.Parent).GetComponent<CarouselDot>()!);
        }

        for (int i = 0; i < _dotInstances.Count; i++)
        {
            _dotInstances[i].SafeSetActive(many && i < _carouselItems.Count);
        }

        SetActiveCarouselDot(Scroller.MiddleIndex);
    }

    private void SetActiveCarouselDot(int index)
    {
        for (int i = 0; i < _dotInstances.Count; i++)
        {
            _dotInstances[i].Toggle(i == index);
        }
    }
}
