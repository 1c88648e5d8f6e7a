using Studio.Engine;

namespace Studio.Game;

/// <summary>The table of an event. The player's own row stays in sight.</summary>
public sealed class EventTable : Component
{
    private const float RoomBelow = 140;

    public RecyclingList Rows = null!;
    public EventLeaderboardCell Row = null!;

    /// <summary>Stands below the list while the player's own row is out of sight.</summary>
    public EventLeaderboardCell MyRow = null!;

    /// <summary>Stands there for who has not played yet.</summary>
    public SceneObject JoinRow = null!;
    public TextLabel JoinLabel = null!;

    private readonly Pulse _looks = new(0.5);
    private EventLeaderboard? _shown;
    private Func<Task>? _show;
    private int _load;
    private int _myIndex = -1;

    /// <summary>Says what the players have, as "12 wins".</summary>
    public Func<int, string> FormatScore { get; set; } = score => StringUtils.FormatNumber(score);

    /// <summary>The players who are shown, the first place first.</summary>
    public IReadOnlyList<EventLeaderboardMember> Standings { get; private set; } = [];

    /// <summary>The player's own line; null for who is not on the table.</summary>
    public EventLeaderboardMember? Me { get; private set; }

    /// <summary>Shows an event's table as it is known, then as it stands now, and from then on whatever comes.</summary>
    /// <param name="content">Has "loading", "standings" for this table, and "failed".</param>
    /// <param name="show">Shows the table by <see cref="Show"/>.</param>
    public async Task Load(EventInstance timed, StateSwitch content, Func<Task> show)
    {
        int load = ++_load;
        _show = show;
        content.State = timed.Leaderboard is null ? "loading" : "standings";
        await show();
        await ServiceLocator.Events.RefreshTable(timed);
        if (load == _load && !IsDestroyed)
        {
            content.State = timed.Leaderboard is null ? "failed" : "standings";
            await show();
        }
    }

    /// <summary>Shows a table, unless it is there already. A first one opens at the player's place.</summary>
    /// <param name="table">The services' table, if it is known.</param>
    /// <param name="findPrize">What a place wins, counted from 0.</param>
    /// <param name="getStandings">Gives those who are seen there, where they are more than the services know.</param>
    /// <param name="podium">The steps of the first ones, who are then not in the list.</param>
    /// <returns>True when another table is there now.</returns>
    public async Task<bool> Show(
        EventLeaderboard? table,
        Func<int, EventRewardTier?> findPrize,
        Func<IReadOnlyList<EventLeaderboardMember>>? getStandings = null,
        EventPodium? podium = null)
    {
        if (table is null || table == _shown)
        {
            return false;
        }

        bool isNew = _shown?.EventId != table.EventId;
        _shown = table;
        var standings = getStandings?.Invoke() ?? table.Members;
        await ServiceLocator.Social.Profiles.LoadPlayerProfiles(standings.Select(member => member.PlayerId));
        if (IsDestroyed || table != _shown)
        {
            return false;
        }

        (Standings, Me) = (standings, standings.FirstOrDefault(member => member.PlayerId == GameState.Player.Id));
        podium?.Show(standings, place => findPrize(place - 1)?.Rewards, FormatScore);
        var rows = standings.Skip(podium?.Places.Count ?? 0).Select(member => new EventRow(member, null, findPrize(member.Rank))).ToList();
        Rows.Show(rows, Row, Fill);
        _myIndex = rows.FindIndex(row => row.Member == Me);
        if (_myIndex >= 0)
        {
            Fill(MyRow, rows[_myIndex]);
        }

        if (isNew)
        {
            OpenAtMyPlace();
        }

        return true;
    }

    /// <summary>Forgets what is there, and what is being loaded: what comes next is shown in any case, and opens anew.</summary>
    public void Clear()
    {
        _load++;
        _show = null;
        (_shown, _myIndex, Standings, Me) = (null, -1, [], null);
        JoinRow.SetActive(false);
    }

    /// <summary>The player's row stands in the middle, and no row is cut at the top.</summary>
    private void OpenAtMyPlace()
    {
        float height = Rows.Transform.Height;
        float row = Row.SceneObject.Transform.Height;
        int above = Math.Max(0, (int)((height - row) / 2 / (row + Rows.Spacing)));
        Rows.JumpTo(Math.Max(0, _myIndex - above), Rows.Padding.Top / height);
    }

    private void Fill(EventLeaderboardCell cell, EventRow row)
    {
        cell.Setup(row);
        cell.ScoreLabel.Text = FormatScore(row.Member.Score);
    }

    /// <summary>The list ends above the row that stands below it.</summary>
    protected override void Update()
    {
        if (_show is not null && _looks.Beats())
        {
            _show().WrapErrors();
        }

        MyRow.SafeSetActive(_myIndex >= 0 && Rows.ViewAt(_myIndex) is null);
        float bottom = MyRow.SceneObject.ActiveSelf || JoinRow.ActiveSelf ? RoomBelow : 0;
        var list = Rows.Transform;
        if (list.OffsetMin.Y != bottom)
        {
            list.OffsetMin = list.OffsetMin with { Y = bottom };
        }
    }
}
