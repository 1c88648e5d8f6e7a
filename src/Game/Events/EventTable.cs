using Studio.Engine;

namespace Studio.Game;

/// <summary>The leaderboard of an event. The player's own row is always visible.</summary>
public sealed class EventTable : Component
{
    private const float RoomBelow = 140;

    public RecyclingList Rows = null!;
    public EventLeaderboardCell Row = null!;

    /// <summary>Shown below the list while the player's own row is scrolled out of view.</summary>
    public EventLeaderboardCell MyRow = null!;

    /// <summary>Shown if the player hasn't played yet.</summary>
    public SceneObject JoinRow = null!;
    public TextLabel JoinLabel = null!;

    private readonly Pulse _looks = new(0.5);
    private EventLeaderboard? _shown;
    private Func<Task>? _show;
    private int _load;
    private int _myIndex = -1;

    /// <summary>Formats a score, for example as "12 wins".</summary>
    public Func<int, string> FormatScore { get; set; } = score => StringUtils.FormatNumber(score);

    /// <summary>The players on the leaderboard, first place first.</summary>
    public IReadOnlyList<EventLeaderboardMember> Standings { get; private set; } = [];

    /// <summary>The player's own entry, or null if they aren't on the leaderboard.</summary>
    public EventLeaderboardMember? Me { get; private set; }

    /// <summary>Shows an event's cached leaderboard at once, then refreshes it and shows all later updates.</summary>
    /// <param name="content">A switch with the states "loading", "standings" for this leaderboard, and "failed".</param>
    /// <param name="show">Shows the leaderboard by calling <see cref="Show"/>.</param>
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

    /// <summary>Shows a leaderboard, unless it is already visible. The list of a new event opens at the player's place.</summary>
    /// <param name="table">The leaderboard from the services, or null if it isn't loaded.</param>
    /// <param name="findPrize">Returns the prize for a place, from 0.</param>
    /// <param name="getStandings">Returns the players to show, if there are more than the services know.</param>
    /// <param name="podium">Shows the first players, who are then left out of the list.</param>
    /// <returns>True if the leaderboard has changed.</returns>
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

    /// <summary>
    /// Clears the leaderboard and cancels pending updates. The next one is shown in any case, and opens at the player's place again.
    /// </summary>
    public void Clear()
    {
        _load++;
        _show = null;
        (_shown, _myIndex, Standings, Me) = (null, -1, [], null);
        JoinRow.SetActive(false);
    }

    /// <summary>Scrolls the player's row to the middle, without cutting off a row at the top.</summary>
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

    /// <summary>Shows updates, and shortens the list while there is a row below it.</summary>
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
