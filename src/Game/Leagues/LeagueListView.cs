using Studio.Engine;

namespace Studio.Game;

/// <summary>A league's table with its prizes. The player's own row can climb from where it was last seen to where it is now.</summary>
public sealed class LeagueListView : Component
{
    public RecyclingList Scroller = null!;
    public LeagueLeaderboardCell PlayerCell = null!;
    public LeagueBreakerListItem BreakerCell = null!;

    /// <summary>Tells how far the next goal is.</summary>
    public TextLabel? MessageLabel;

    /// <summary>What the player's own row says below the name.</summary>
    public string MyNote { get; set; } = "";

    private List<LeagueRow> _rows = [];

    /// <summary>The player's row is on its way: its place waits empty.</summary>
    private bool _isClimbing;

    /// <summary>Shows a table.</summary>
    /// <param name="members">From the first place on.</param>
    /// <param name="tier">Its league.</param>
    /// <param name="startIndex">The first place that is shown here.</param>
    public void RenderLeaderboard(IReadOnlyList<EventLeaderboardMember> members, LeagueTier tier, int startIndex = 0)
    {
        _rows = LeagueTable.MakeRows(members, tier, startIndex);
        Scroller.Show(_rows, row => row.Member is null ? (BaseLeagueItem)BreakerCell : PlayerCell, Fill);
        MessageLabel.SafeSetText(LeagueTable.DescribeNextGoal(members, members.FirstOrDefault(member => member.PlayerId == GameState.Player.Id), tier));
    }

    /// <summary>Brings the player's row to the middle.</summary>
    public void ScrollToMyPosition(float seconds = 0)
    {
        if (FindMyRow() is >= 0 and var row)
        {
            Scroller.JumpTo(row, 0.5f, 0.5f, ease: Ease.InOutCubic, seconds: seconds);
        }
    }

    /// <summary>The player's row; null while it is out of sight.</summary>
    public LeagueLeaderboardCell? GetPlayerCell() => FindMyRow() is >= 0 and var row ? Scroller.ViewAt(row)?.GetComponent<LeagueLeaderboardCell>() : null;

    /// <summary>Lets the player's row rise out of the table, travel with it to its new place, and settle there.</summary>
    public async Task AnimatePlayerToSpot(IReadOnlyList<EventLeaderboardMember> members, LeagueTier tier)
    {
        int from = FindMyRow();
        if (GetPlayerCell() is not { } cell)
        {
            RenderLeaderboard(members, tier);
            ScrollToMyPosition();
            return;
        }

        float top = Scroller.PositionOf(from) - Scroller.ScrollPosition;
        var flying = cell.Content.SceneObject.Clone(cell.SceneObject).Transform;
        flying.SceneObject.SetParent(Scroller.SceneObject, keepWorldPlace: true);
        var place = flying.SceneObject.GetComponentsInChildren<TextLabel>().First(label => label.SceneObject.Name == cell.RankLabel.SceneObject.Name);
        int rank = _rows[from].Member!.Rank;
        _isClimbing = true;
        RenderLeaderboard(members, tier);
        await flying.ScaleTo(1.06f, 0.25f).Ease(Ease.OutCubic).Ended;
        if (IsDestroyed)
        {
            return;
        }

        int to = FindMyRow();
        if (from != to)
        {
            float end = Math.Clamp(Scroller.PositionOf(to) + ((cell.Transform.Height - Scroller.Transform.Height) / 2), 0, Scroller.ScrollSize);
            ScrollToMyPosition(1);
            place.CountTo(rank + 1, _rows[to].Member!.Rank + 1, 1, StringUtils.FormatNumber).Ease(Ease.InOutCubic);
            await flying.MoveYTo(flying.AnchoredPosition.Y + top - Scroller.PositionOf(to) + end, 1).Ease(Ease.InOutCubic).Ended;
        }

        await flying.ScaleTo(1, 0.25f).Ease(Ease.InCubic).Ended;
        _isClimbing = false;
        if (!IsDestroyed)
        {
            flying.SceneObject.Destroy();
            Scroller.RefreshViews();
        }
    }

    private void Fill(BaseLeagueItem view, LeagueRow row)
    {
        view.SetData(row);
        if (view is LeagueLeaderboardCell cell)
        {
            bool isMe = row.Member!.PlayerId == GameState.Player.Id;
            cell.SetNote(isMe ? MyNote : "");
            cell.Content.Alpha = isMe && _isClimbing ? 0 : 1;
        }
    }

    private int FindMyRow() => _rows.FindIndex(row => row.Member?.PlayerId == GameState.Player.Id);
}
