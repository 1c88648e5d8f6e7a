using Studio.Engine;

namespace Studio.Game;

/// <summary>The lobby's tab with all running, upcoming and recently ended events.</summary>
public sealed class EventsTabContent : BaseHomeTabContent
{
    /// <summary>The timer that stores when the player last opened the tab.</summary>
    public const string EventsTabBadgeTimerFlag = "event_tab_badge";

    private const int SecondsWithoutDot = 86400;

    public ResourceWidget TicketsWidget = null!;
    public RecyclingList Scroller = null!;
    public CarouselScrollerItem HeaderItemTemplate = null!;
    public SceneObject Nothing = null!;
    public TextLabel NothingLabel = null!;

    /// <summary>Shown below the event if there is only one: its best players with their prizes, and the next event.</summary>
    public SceneObject Alone = null!;
    public StateSwitch AloneContent = null!;
    public EventPodium Podium = null!;
    public EventTable Table = null!;
    public TextLabel NextLabel = null!;
    public TextLabel NextWords = null!;

    private readonly Pulse _looks = new(1);
    private List<OpenEvent>? _shown;

    public override int FeatureEtid => KnownETs.FeatureEvents;

    /// <summary>The button is visible from the start, and shows what unlocks the tab.</summary>
    public override bool HasButton => true;

    /// <summary>1 if a match is free and the player hasn't opened the tab for a day, else 0.</summary>
    public override int News => FindEvents().Exists(timed => timed.IsFree)
        && GameState.Player.ClientTimers.TryGetValue(EventsTabBadgeTimerFlag, out long seen) && GameTime.Now.ToUnixTime() - seen > SecondsWithoutDot ? 1 : 0;

    /// <summary>Returns all events that the player can open, running ones first.</summary>
    public static List<OpenEvent> FindEvents() =>
        [.. GameFeatures.Events.SelectMany(feature => feature.Events).OrderBy(timed => timed.Group).ThenByDescending(timed => timed.IsFirst)];

    public override void Display()
    {
        // The tab must be active for its rows to be measured.
        SceneObject.SetActive(true);
        TicketsWidget.Init(KnownETs.ResourceEventTicket);
        TicketsWidget.GetComponent<Purse>()!.Add.SafeSetActive(TicketPurchaseDialog.HasItems);
        Render();
        base.Display();
        Stats.Count(StatsAction.events_tab_viewed);
        SetTimerCommand.Create(EventsTabBadgeTimerFlag).Enqueue().WrapErrors();
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { EventsTabShown = new() });
    }

    /// <summary>Updates the list when events begin or end while the tab is open.</summary>
    protected override void Update()
    {
        if (_shown is not null && _looks.Beats() && !FindEvents().SequenceEqual(_shown))
        {
            Render();
        }
    }

    private void Render()
    {
        _shown = FindEvents();
        List<EventsTabCellData> rows = [];
        foreach (var group in _shown.GroupBy(timed => timed.Group))
        {
            rows.Add(new()
            {
                HeaderText = Loc.alize(group.Key switch
                {
                    EventsTabGroup.Running => "events_tab_active",
                    EventsTabGroup.Coming => "events_tab_coming",
                    _ => "events_tab_complete",
                }),
            });
            rows.AddRange(group.Select(timed => new EventsTabCellData { Card = timed.Card, Row = timed.Row, IsActive = group.Key == EventsTabGroup.Running }));
        }

        Nothing.SetActive(rows.Count == 0);
        if (rows.Count == 0)
        {
            NextEvent.Tell(NothingLabel, "events_tab_none", Render, FindTypes());
        }

        ShowAlone(_shown.Count == 1 ? _shown[0] : null);
        Scroller.Show(
            rows,
            TemplateOf,
            (view, row) =>
            {
                view.Setup(row);
                view.OnRefreshNeeded = Render;
            });
    }

    private void ShowAlone(OpenEvent? only)
    {
        Alone.SetActive(only is not null);
        if (only is null)
        {
            return;
        }

        NextEvent.Tell(NextLabel, "events_tab_more", Render, FindTypes());
        NextEvent.Tell(NextWords, "events_tab_more", Render, FindTypes());
        if (only.FindBoard?.Invoke() is { } board)
        {
            Table.Clear();
            Table.Load(board.Event, AloneContent, () => Table.Show(board.Event.Leaderboard, board.FindPrize, podium: Podium)).WrapErrors();
        }
        else
        {
            AloneContent.State = "failed";
        }
    }

    /// <summary>The types of events that are listed here while they run.</summary>
    private static IEnumerable<EventType> FindTypes()
    {
        var types = ScoreEventManager.All.Where(events => events.IsFeatureUnlocked).Select(events => events.Kind.Type);
        return RankingChallengeManager.IsUnlocked ? types.Append(EventType.RankingChallengeDaily) : types;
    }

    /// <summary>Opens the home screen, where the player can start a match.</summary>
    private void OnPlayClicked() => LobbyScreenView.GoTo("home");

    private CarouselScrollerItem TemplateOf(EventsTabCellData row) =>
        row.HeaderText is null ? ServiceLocator.AssetManager.LoadTemplate<CarouselScrollerItem>(row.Row) : HeaderItemTemplate;
}
