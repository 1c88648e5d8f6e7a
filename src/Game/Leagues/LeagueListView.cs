using Studio.Engine;

namespace Studio.Game;

/// <summary>A league's leaderboard with its prizes. Can animate how the player's row moves from its previous rank to the current one.</summary>
public sealed class LeagueListView : Component
{
    public RecyclingList Scroller = null!;
    public LeagueLeaderboardCell PlayerCell = null!;
    public LeagueBreakerListItem BreakerCell = null!;

    /// <summary>Says how far the player is from the next goal.</summary>
    public TextLabel? MessageLabel;

    /// <summary>The note below the player's name in their own row.</summary>
    public string MyNote { get; set; } = "";

    private List<LeagueRow> _rows = [];

    /// <summary>True while the player's row is moving. Its new place is left empty meanwhile.</summary>
    private bool _isClimbing;

    /// <summary>Shows a leaderboard.</summary>
    /// <param name="members">The players, starting with the first place.</param>
    /// <param name="tier">The leaderboard's tier.</param>
    /// <param name="startIndex">The zero-based rank to start with.</param>
    public void RenderLeaderboard(IReadOnlyList<EventLeaderboardMember> members, LeagueTier tier, int startIndex = 0)
    {
        _rows = LeagueTable.MakeRows(members, tier, startIndex);
        Scroller.Show(_rows, row => row.Member is null ? (BaseLeagueItem)BreakerCell : PlayerCell, Fill);
        MessageLabel.SafeSetText(LeagueTable.DescribeNextGoal(members, members.FirstOrDefault(member => member.PlayerId == GameState.Player.Id), tier));
    }

    /// <summary>Scrolls the player's row to the middle.</summary>
    public void ScrollToMyPosition(float seconds = 0)
    {
        if (FindMyRow() is >= 0 and var row)
        {
            Scroller.JumpTo(row, 0.5f, 0.5f, ease: Ease.InOutCubic, seconds: seconds);
        }
    }

    /// <summary>Returns the player's row, or null if it isn't visible.</summary>
    public LeagueLeaderboardCell? GetPlayerCell() => FindMyRow() is >= 0 and var row ? Scroller.ViewAt(row)?.GetComponent<LeagueLeaderboardCell>() : null;

    /// <summary>Lifts the player's row off the leaderboard, moves it to its new rank while the list scrolls along, and puts it down there.</summary>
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
