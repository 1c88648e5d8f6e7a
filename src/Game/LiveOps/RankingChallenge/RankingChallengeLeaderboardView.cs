/*
 * Shows one event's board as a podium with a recycled list below it, or the prizes while the
 * player's score is zero. Show picks the content, draws the table already at hand, and has it
 * refreshed if it is missing, dirty or stale. Update redraws when the event later holds a
 * different table. Since drawing and refreshing both wait, _load tells an outdated Show and _shown
 * an outdated ShowTable to stop.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The board of a day or a week: the three best on their steps, the others below. Who has no points yet sees what there is to win.</summary>
public sealed class RankingChallengeLeaderboardView : Component
{
    private const double SecondsBetweenLooks = 0.5;
    private const float RoomBelow = 140;

    /// <summary>"loading", "prizes", "standings" or "failed".</summary>
    public StateSwitch Content = null!;

    /// <summary>What there is to win, from the first place on.</summary>
    public List<ScoreEventPrizeTile> PrizeTiles = [];
    public List<DailyPodiumPlace> Podium = [];
    public RecyclingList Rows = null!;
    public EventLeaderboardCell Row = null!;

    /// <summary>Stands below the list while the player's own row is out of sight.</summary>
    public EventLeaderboardCell MyRow = null!;

    private EventInstance? _event;
    private EventLeaderboard? _shown;
    /// <summary>
    /// Index among the rows below the podium, not a rank: with three podium places, the fifth of
    /// the standings has index 1. It is -1 when the player has no row there, which includes
    /// standing on the podium.
    /// </summary>
    private int _myIndex = -1;
    private int _load;
    private double _nextLook;

    /// <summary>Shows what is known at once, and then what has happened since.</summary>
    public async Task Show(EventInstance timed)
    {
        // Counted up before the return for a zero score, so that an older call still waiting for
        // the network can't replace the prizes afterwards.
        int load = ++_load;
        (_event, _shown, _myIndex) = (timed, null, -1);
        foreach (var (tile, tier) in PrizeTiles.Zip(timed.Configuration.Rewards.PrizeTiers))
        {
            tile.Setup(tier.StartThreshold, tier.EndThreshold, tier.ChestType, tier.Rewards);
        }

        if (GameEventManager.GetScore(timed) == 0)
        {
            Content.State = "prizes";
            return;
        }

        Content.State = timed.Leaderboard is null ? "loading" : "standings";
        await ShowTable();
        // A missing table fails this pattern too. The points go out before the refresh, so that
        // the new table can include them.
        if (timed.Leaderboard is not { IsDirty: false, IsStale: false })
        {
            await ServiceLocator.Events.SendPoints();
            await ServiceLocator.Events.Service!.RefreshLeaderboards(timed.UniqueId);
        }

        if (load == _load && !IsDestroyed)
        {
            Content.State = timed.Leaderboard is null ? "failed" : "standings";
            await ShowTable();
        }
    }

    protected override void Update()
    {
        bool isOutOfSight = _myIndex >= 0 && Rows.ViewAt(_myIndex) is null;
        MyRow.SafeSetActive(isOutOfSight);
        MakeRoom(isOutOfSight ? RoomBelow : 0);
        if (App.Clock.RealTime >= _nextLook)
        {
            _nextLook = App.Clock.RealTime + SecondsBetweenLooks;
            if (Content.State == "standings" && _event?.Leaderboard is { } table && table != _shown)
            {
                ShowTable().WrapErrors();
            }
        }
    }

    private async Task OnRetryClicked()
    {
        if (_event is { } timed)
        {
            await Show(timed);
        }
    }

    private void MakeRoom(float bottom)
    {
        var list = Rows.Transform;
        // Update calls this in each frame, so the offset is written only when it changes.
        if (list.OffsetMin.Y != bottom)
        {
            list.OffsetMin = list.OffsetMin with { Y = bottom };
        }
    }

    private async Task ShowTable()
    {
        if (_event is not { Leaderboard: { } table } timed || RankingDay.Find(GameState.Player, timed.UniqueId) is not { } day)
        {
            return;
        }

        bool isNew = _shown is null;
        // Stored before the wait for the profiles: Update then takes this table as shown and
        // doesn't start again, and a call with another table makes this one return after its wait.
        _shown = table;
        var standings = RankingChallengeManager.GetStandings(day, timed);
        await ServiceLocator.Social.Profiles.LoadPlayerProfiles(standings.Select(member => member.PlayerId));
        if (IsDestroyed || table != _shown)
        {
            return;
        }

        DailyPodiumPlace.Show(Podium, standings, place => RankingChallengeManager.GetRewardTier(place, timed)?.Rewards);
        // Ranks count from 0 but tiers are looked up by place from 1, so rank 3 asks for the tier
        // of place 4.
        var rows = standings.Skip(Podium.Count).Select(member => new EventRow(member, null, RankingChallengeManager.GetRewardTier(member.Rank + 1, timed))).ToList();
        Rows.Show(rows, Row, (cell, row) => cell.Setup(row));
        _myIndex = rows.FindIndex(row => row.Member.PlayerId == GameState.Player.Id);
        if (_myIndex >= 0)
        {
            MyRow.Setup(rows[_myIndex]);
        }

        // Show clears _shown, so the list jumps at the first drawing after it. Later tables leave
        // the player's scroll position alone.
        if (isNew)
        {
            Rows.JumpTo(Math.Max(0, _myIndex), 0.5f, 0.5f);
        }
    }
}
