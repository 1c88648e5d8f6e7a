using Studio.Engine;

namespace Studio.Game;

/// <summary>Who stands where in an event. The player's own row stays in sight.</summary>
public sealed class EventTable : Component
{
    public RecyclingList Rows = null!;
    public EventLeaderboardCell Row = null!;

    /// <summary>Stands below the list while the player's own row is out of sight.</summary>
    public EventLeaderboardCell MyRow = null!;

    private EventLeaderboard? _shown;
    private int _myIndex = -1;

    /// <summary>The player's place, counted from 1; 0 for none.</summary>
    public int Place => _myIndex + 1;

    /// <summary>Shows a table, unless it is there already. A first one opens at the player's place.</summary>
    /// <param name="findPrize">What a place wins, counted from 0.</param>
    public async Task Show(EventLeaderboard? table, Func<int, EventRewardTier?> findPrize)
    {
        if (table is null || table == _shown)
        {
            return;
        }

        bool isNew = _shown?.EventId != table.EventId;
        _shown = table;
        await ServiceLocator.Social.Profiles.LoadPlayerProfiles(table.Members.Select(member => member.PlayerId));
        if (IsDestroyed || table != _shown)
        {
            return;
        }

        var rows = table.Members.ConvertAll(member => new EventRow(member, null, findPrize(member.Rank)));
        Rows.Show(rows, Row, (cell, row) => cell.Setup(row));
        _myIndex = rows.FindIndex(row => row.Member == table.Me);
        if (_myIndex >= 0)
        {
            MyRow.Setup(rows[_myIndex]);
        }

        if (isNew)
        {
            Rows.JumpTo(Math.Max(0, _myIndex), _myIndex < 0 ? 0 : 0.5f, _myIndex < 0 ? 0 : 0.5f);
        }
    }

    protected override void Update() => MyRow.SafeSetActive(_myIndex >= 0 && Rows.ViewAt(_myIndex) is null);
}
