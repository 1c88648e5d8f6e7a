/*
 * Picks the running team event, else the coming one, and starts a countdown that calls ShowEvent
 * again when it runs out, so the tab moves on by itself. Choosing a table runs Load, which draws
 * the cached leaderboard through ShowTable, asks the services for a newer one and draws again.
 * Update also calls ShowTable when the cached leaderboard is no longer the one last shown. These
 * paths can overlap while names load, so _render lets just the newest drawing finish.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The current team event, with leaderboards for the members of the player's team and for all teams. Without an event, shows when the next one
/// begins.
/// </summary>
public sealed class TeamEventTab : TabContent, ITeamTab
{
    private const string _playersTab = "players";

    /// <summary>"event", "soon_event" or "no_event".</summary>
    public StateSwitch TeamEventActiveState = null!;
    public Picture Icon = null!;
    public TextLabel NameLabel = null!;
    public TextLabel RulesLabel = null!;

    /// <summary>The remaining time of the event.</summary>
    public TextLabel ActiveEventTimer = null!;

    /// <summary>The time until the next event.</summary>
    public TextLabel UpcomingEventTimer = null!;
    public TextLabel UpcomingEventName = null!;

    /// <summary>The tabs for the player's team and for all teams.</summary>
    public TabContainer Tables = null!;
    public SceneObject InterTeamTab = null!;

    /// <summary>"loading", "table", "empty" or "failed".</summary>
    public StateSwitch TableState = null!;
    public RecyclingList Rows = null!;
    public EventLeaderboardCell Row = null!;

    /// <summary>
    /// Summaries by team id, kept between drawings so that a refresh requests just the teams not
    /// seen yet.
    /// </summary>
    private readonly Dictionary<long, TeamSummary> _teams = [];
    private readonly Pulse _looks = new(0.5);
    private EventInstance? _running;
    private EventInstance? _coming;
    /// <summary>
    /// The leaderboard last passed to ShowTable. It is set before the names have loaded, so Update
    /// does not start the same drawing again meanwhile.
    /// </summary>
    private EventLeaderboard? _shown;
    /// <summary>
    /// The number of the latest ShowTable call. A call that finds a higher number after its wait
    /// gives up.
    /// </summary>
    private int _render;

    private bool ShowsPlayers => Tables.ActiveTab?.TabName == _playersTab;

    /// <summary>
    /// Null without a running event, or while the chosen leaderboard is not cached.
    /// </summary>
    private EventLeaderboard? Table => ShowsPlayers ? _running?.Leaderboard : _running?.TeamLeaderboard;

    public override void Init(TabButton button)
    {
        base.Init(button);
        // Removing the handler first keeps a repeated Init from loading each chosen table twice.
        Tables.OnActiveTabChanged -= OnTableChosen;
        Tables.OnActiveTabChanged += OnTableChosen;
    }

    public override void Display()
    {
        base.Display();
        ShowEvent();
    }

    public void OnTeamUpdated()
    {
    }

    protected override void Update()
    {
        if (_looks.Beats() && Table is { } table && table != _shown)
        {
            ShowTable().WrapErrors();
        }
    }

    private void ShowEvent()
    {
        // Both fields are set before Tables.Init, because Load and Table read _running.
        _running = TeamEventManager.Running;
        _coming = TeamEventManager.Coming;
        TeamEventActiveState.State = _running is not null ? "event" : _coming is not null ? "soon_event" : "no_event";
        if (_running is { Configuration: var rules })
        {
            Countdown.Begin(ActiveEventTimer, GameTime.Now + _running.TimeRemainingToEnd, ShowEvent);
            Icon.SafeSetSprite("icons/" + rules.Presentation.HudIconPrefab);
            NameLabel.Text = Loc.alize(LocalizationSheet.Events, rules.Presentation.FullNameKey);
            RulesLabel.Text = Loc.alize(LocalizationSheet.Events, rules.Presentation.ShortRulesKey);
            InterTeamTab.SetActive(rules.HasInterTeamLeaderboard);
            Tables.Init(_playersTab);
        }
        else if (_coming is { Configuration: var next })
        {
            Countdown.Begin(UpcomingEventTimer, GameTime.Now + _coming.TimeRemainingToStart, ShowEvent);
            UpcomingEventName.Text = Loc.alize(LocalizationSheet.Events, next.Presentation.FullNameKey);
        }
    }

    private void OnTableChosen(TabButton button) => Load().WrapErrors();

    private Task OnRetryClicked() => Load();

    private Task OnPlayClicked()
    {
        GetComponentInParent<TeamDialog>()?.Close();
        return ServiceLocator.Zomper.BeginPlayNewMatch("team_event");
    }

    /// <summary>Shows the cached leaderboard at once, and then refreshes it.</summary>
    private async Task Load()
    {
        TableState.State = "loading";
        await ShowTable();
        // A missing table does not match this pattern, so it is requested just like a dirty or
        // stale one.
        if (_running is not { } timed || Table is { IsDirty: false, IsStale: false })
        {
            return;
        }

        // Points go out before the refresh, so that the new leaderboard can include them.
        await ServiceLocator.Events.SendPoints();
        bool isFresh = await ServiceLocator.Events.Service.RefreshLeaderboards(timed.UniqueId);
        // During the waits the tab may have been destroyed, or ShowEvent may have moved on to
        // another event.
        if (IsDestroyed || timed != _running)
        {
            return;
        }

        // If the refresh fails but a cached table exists, that table stays on screen.
        if (Table is null)
        {
            TableState.State = "failed";
        }
        else if (isFresh)
        {
            await ShowTable();
        }
    }

    private async Task ShowTable()
    {
        // Counted even if there is no table, so that a slower drawing of the previous tab cannot
        // replace "loading".
        int render = ++_render;
        if (Table is not { } table)
        {
            return;
        }

        // Must be read before _shown and the state change below. A refresh of a visible table
        // gives false, which keeps the player's scroll position.
        bool isNew = _shown?.EventId != table.EventId || TableState.State != "table";
        _shown = table;
        var ids = table.Members.ConvertAll(member => member.PlayerId);
        bool isKnown = ShowsPlayers ? await LoadPlayers(ids) : await LoadTeams(ids);
        // For example, call 4 waits for names while a tab change starts call 5; call 4 then finds
        // 5 in _render and stops.
        if (IsDestroyed || render != _render)
        {
            return;
        }

        if (!isKnown)
        {
            TableState.State = "failed";
            return;
        }

        ShowShare();

        // Prizes are for whole teams, so they are only shown on the leaderboard of all teams.
        var prizes = _running?.Configuration.Rewards;
        TableState.State = table.Members.Count > 0 ? "table" : "empty";
        // On the leaderboard of all teams, PlayerId holds a team id. Teams without a summary are
        // left out, so a row's index can differ from its rank and the player's row is searched for
        // below.
        List<EventRow> rows = ShowsPlayers
            ? table.Members.ConvertAll(member => new EventRow(member, null, null))
            : [.. table.Members.Where(member => _teams.ContainsKey(member.PlayerId))
                .Select(member => new EventRow(member, _teams[member.PlayerId], prizes?.GetRewardForPosition(member.Rank)))];
        Rows.Show(rows, Row, (cell, row) => cell.Setup(row));
        if (isNew && rows.FindIndex(row => row.Member == table.Me) is >= 0 and var mine)
        {
            Rows.JumpTo(mine, 0.5f, 0.5f);
        }
    }

    /// <summary>Tells members with few points how many they need to share the team's prize.</summary>
    private void ShowShare()
    {
        if (_running is { Configuration.Presentation: var texts } timed)
        {
            int score = GameEventManager.GetScore(timed);
            // With 50 least points, a score of 20 shows the hint, while 0 and 50 show the rules.
            // Without a leaderboard the comparison is false, which also gives the rules.
            RulesLabel.Text = score > 0 && score < timed.Leaderboard?.LeastPoints
                ? Loc.alize("team_event_share", "points", StringUtils.FormatNumber(timed.Leaderboard!.LeastPoints))
                : Loc.alize(LocalizationSheet.Events, texts.ShortRulesKey);
        }
    }

    private static async Task<bool> LoadPlayers(List<long> ids)
    {
        await ServiceLocator.Social.Profiles.LoadPlayerProfiles(ids);
        return true;
    }

    private async Task<bool> LoadTeams(List<long> ids)
    {
        var missing = ids.FindAll(id => !_teams.ContainsKey(id));
        if (missing.Count == 0)
        {
            return true;
        }

        var found = await ServiceLocator.Social.Teams.GetTeamSummaries(missing);
        foreach (var team in found ?? [])
        {
            _teams[team.TeamId] = team;
        }

        // Null means failure. A reply that lacks some teams still counts as success, and ShowTable
        // leaves those teams out.
        return found is not null;
    }
}
