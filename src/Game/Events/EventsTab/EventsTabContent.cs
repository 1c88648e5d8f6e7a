using Studio.Engine;

namespace Studio.Game;

/// <summary>The tab of the lobby with all events that run, and those that have ended and still have a prize for the player.</summary>
public sealed class EventsTabContent : BaseHomeTabContent
{
    /// <summary>The timer that tells when the player has last looked.</summary>
    public const string EventsTabBadgeTimerFlag = "event_tab_badge";

    public ResourceWidget TicketsWidget = null!;
    public RecyclingList Scroller = null!;
    public CarouselScrollerItem HeaderItemTemplate = null!;
    public CarouselScrollerItem ScoreEventItemTemplate = null!;
    public CarouselScrollerItem RankingChallengeEventItemTemplate = null!;
    public CarouselScrollerItem SoloChallengeEventItemTemplate = null!;
    public CarouselScrollerItem PlayOffsEventItemTemplate = null!;
    public CarouselScrollerItem DuelJourneyEventItemTemplate = null!;
    public SceneObject Nothing = null!;

    private readonly Pulse _looks = new(1);
    private List<(CarouselItemType Type, EventsTabGroup Group)>? _shown;

    /// <summary>Each event that the player can open, those that run first.</summary>
    public static List<(CarouselItemType Type, EventsTabGroup Group)> FindEvents()
    {
        List<(CarouselItemType Type, EventsTabGroup Group)> events = [];
        if (RankingChallengeManager.IsActive)
        {
            events.Add((CarouselItemType.RankingChallenge, EventsTabGroup.Running));
        }

        events.AddRange(ScoreEventManager.All.Where(events => events.IsOpen).Select(events => (events.Kind.Card, GetGroup(events.Active is not null))));
        if (ServiceLocator.DuelJourney.Journey is { } journey)
        {
            bool isFirst = GameState.Player.GetExperimentVariant(ExperimentNames.DuelJourneyAdoption, 0) > 0;
            events.Insert(isFirst ? 0 : events.Count, (CarouselItemType.DuelJourneyEvent, journey.HasStarted ? GetGroup(ServiceLocator.DuelJourney.IsOpen) : EventsTabGroup.Coming));
        }

        if (SoloChallengeManager.IsUnlocked)
        {
            events.Add((CarouselItemType.SoloChallengeEvent, GetGroup(!SoloChallengeManager.IsCompletedToday)));
        }

        if (ServiceLocator.PlayOffs.IsUnlocked)
        {
            events.Add((CarouselItemType.PlayOffsEvent, EventsTabGroup.Running));
        }

        return [.. events.OrderBy(timed => timed.Group)];

        static EventsTabGroup GetGroup(bool isRunning) => isRunning ? EventsTabGroup.Running : EventsTabGroup.Over;
    }

    public override void Display()
    {
        // The rows are measured where they stand.
        SceneObject.SetActive(true);
        TicketsWidget.Init(KnownETs.ResourceEventTicket);
        Render();
        base.Display();
        Stats.Count(StatsAction.events_tab_viewed);
        SetTimerCommand.Create(EventsTabBadgeTimerFlag).Enqueue().WrapErrors();
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { EventsTabShown = new() });
    }

    /// <summary>Events begin and end while the player looks on.</summary>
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
            rows.AddRange(group.Select(timed => new EventsTabCellData { type = (int)timed.Type, IsActive = group.Key == EventsTabGroup.Running }));
        }

        Nothing.SetActive(rows.Count == 0);
        Scroller.Show(
            rows,
            TemplateOf,
            (view, row) =>
            {
                view.Setup(row);
                view.OnRefreshNeeded = Render;
            });
    }

    private CarouselScrollerItem TemplateOf(EventsTabCellData row) => row.HeaderText is not null ? HeaderItemTemplate : (CarouselItemType)row.type switch
    {
        CarouselItemType.RankingChallenge => RankingChallengeEventItemTemplate,
        CarouselItemType.SoloChallengeEvent => SoloChallengeEventItemTemplate,
        CarouselItemType.DuelJourneyEvent => DuelJourneyEventItemTemplate,
        CarouselItemType.PlayOffsEvent => PlayOffsEventItemTemplate,
        _ => ScoreEventItemTemplate,
    };
}
