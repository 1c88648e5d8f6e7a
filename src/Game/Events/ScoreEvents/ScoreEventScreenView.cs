namespace Studio.Game;

/// <summary>
/// The screen of a score event. Shows the prizes until the player has played, and then the leaderboard. The player can start matches here, and gets
/// the prize when the event is over.
/// </summary>
public sealed partial class ScoreEventScreenView : ScreenView
{
    private const string CountingState = "counting";
    private const string EndedState = "ended";

    /// <summary>"high_score" or "total_score".</summary>
    public StateSwitch Kind = null!;
    public TextLabel NameLabel = null!;
    public TextLabel RulesLabel = null!;
    public Chip Timer = null!;
    public ResourceWidget Tickets = null!;

    /// <summary>"loading", "prizes", "standings", "counting", "ended" or "failed".</summary>
    public StateSwitch Content = null!;
    public TextLabel OverLabel = null!;

    /// <summary>The prizes, first place first.</summary>
    public List<ScoreEventPrizeTile> PrizeTiles = [];
    public EventPodium Podium = null!;
    public EventTable Table = null!;

    /// <summary>A <see cref="ScoreEventEntry"/>, or "Ended".</summary>
    public StateSwitch Entry = null!;
    public TextLabel CostLabel = null!;

    private readonly Pulse _looks = new(0.5);
    private readonly ShownTerms<(ScoreEventEntry? Entry, int Tickets)> _terms;
    private EventInstance? _event;

    public ScoreEventScreenView() => _terms = new(FindTerms, ShowEntry);

    private ScoreEventManager Events => ScoreEventManager.Of(Id == MainScene.HighScoreEventScreenViewId ? ScoreEventKind.HighScore : ScoreEventKind.TotalScore);

    private bool IsHere => !IsDestroyed && State is ScreenState.Showing or ScreenState.Shown;

    public override async Task Setup(object? args)
    {
        await base.Setup(args);
        _event = null;
    }

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        Tickets.Init(KnownETs.ResourceEventTicket);
        string name = Events.Kind.Name;
        Kind.State = name;
        NameLabel.Text = Events.Kind.DisplayName;
        foreach (var (tile, reward) in PrizeTiles.Zip(Events.Tuning.Rewards))
        {
            tile.Setup(reward);
        }

        Load().WrapErrors();
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        Stats.Count(Events.Kind == ScoreEventKind.HighScore ? StatsAction.high_score_event_view : StatsAction.total_score_event_view);
    }

    /// <summary>The back button leads to the events tab.</summary>
    public override void OnHidding(bool back)
    {
        base.OnHidding(back);
        if (back)
        {
            LobbyScreenView.SetAutoOpenTab("events");
        }
    }

    protected override void Update()
    {
        if (!IsHere || !_looks.Beats())
        {
            return;
        }

        _terms.Draw();
        if (Content.State == CountingState && _event is { } ended)
        {
            HandOutPrizes(ended).WrapErrors();
        }
    }

    private Task OnRetryClicked() => Load();

    /// <summary>Shows the cached leaderboard at once, and then refreshes it. After the event's end, the result replaces it.</summary>
    private async Task Load()
    {
        Table.Clear();
        _event ??= Events.Active ?? Events.Unsettled ?? Events.Last;
        Timer.SafeSetActive(_event is { HasEnded: false });
        bool isKnown = ServiceLocator.Events.Enabled;
        RulesLabel.Text = Loc.alize(isKnown && _event is not { HasEnded: false } ? "score_event_ended" : $"score_event_{Events.Kind.Name}_rules");
        NextEvent.Tell(OverLabel, "score_event_thanks", LookForNext, Events.Kind.Type);
        _terms.Draw();
        if (_event is not { } timed)
        {
            Content.State = isKnown ? EndedState : "failed";
            return;
        }

        if (!timed.HasEnded)
        {
            Countdown.Begin(Timer.Label, timed.EndsOn, () => Load().WrapErrors());
        }
        else if (Events.GetState(timed.UniqueId) is not null)
        {
            Content.State = CountingState;
            return;
        }

        if (GameEventManager.GetScore(timed) == 0)
        {
            Content.State = timed.HasEnded ? EndedState : "prizes";
            return;
        }

        await Table.Load(timed, Content, ShowTable);
    }

    /// <summary>Replaces the event that is over by the next one.</summary>
    private void LookForNext()
    {
        if (IsHere && Events.Unsettled is null)
        {
            _event = null;
            Load().WrapErrors();
        }
    }

    /// <summary>Returns the entry to the next match and its price. The entry is null if the event is over.</summary>
    private (ScoreEventEntry? Entry, int Tickets) FindTerms() =>
        (_event is { HasEnded: false } timed ? Events.GetEntry(timed.UniqueId) : null, Events.Tuning.TicketCost);

    private void ShowEntry((ScoreEventEntry? Entry, int Tickets) terms)
    {
        Entry.State = terms.Entry?.ToString() ?? "Ended";
        if (terms.Entry == ScoreEventEntry.Late)
        {
            RulesLabel.Text = Loc.alize("score_event_late");
        }

        CostLabel.Text = StringUtils.FormatNumber(terms.Tickets);
    }

    private async Task ShowTable()
    {
        await Table.Show(_event?.Leaderboard, place => EventRewardTier.Of(Events.FindReward(place + 1)), podium: Podium);
        if (IsHere && _event is { HasEnded: true } && Table.Me is { } me)
        {
            RulesLabel.Text = Loc.alize("score_event_ended_place", "place", StringUtils.GetOrdinal(me.Rank + 1));
        }
    }

    /// <summary>Hands out the prize as soon as all points are counted, and then shows the final leaderboard.</summary>
    private async Task HandOutPrizes(EventInstance ended)
    {
        await Events.Prizes.Look();
        await Events.Prizes.HandOut(() => CanSpeak);

        if (IsHere && ended == _event && Content.State == CountingState && Events.GetState(ended.UniqueId) is null)
        {
            await Load();
        }
    }
}
