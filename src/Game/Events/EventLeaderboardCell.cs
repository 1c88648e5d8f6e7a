/*
 * Fills one reusable leaderboard row from an EventRow and remembers it for taps. Setup refreshes
 * rank, score, prize and highlight on every call, but hands over to ShowName only when the row
 * changes to another player or team.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A player or a team on an event's leaderboard. A tap opens the profile.</summary>
public sealed class EventLeaderboardCell : Component
{
    private const float RoomForScore = 262;
    private const float RoomForPrize = 426;

    public TextLabel RankLabel = null!;

    /// <summary>The medal of the first three places.</summary>
    public Picture Medal = null!;
    public PlayerProfileWidget Player = null!;
    public TeamEmblem Emblem = null!;
    public TextLabel TeamName = null!;
    public TextLabel ScoreLabel = null!;

    /// <summary>The prize for the place.</summary>
    public SceneObject RewardContainer = null!;
    public Picture RewardImage = null!;
    public TextLabel RewardLabel = null!;

    private EventRow? _row;

    public void Setup(EventRow row)
    {
        // Must be compared before _row is overwritten; on the first call _row is null, so the name
        // is loaded.
        bool isOther = _row?.Member.PlayerId != row.Member.PlayerId || _row.Team != row.Team;
        _row = row;
        var (member, team, prize) = row;
        // For a team row, PlayerId holds the team's id. Without a team of their own, the player
        // matches none.
        bool isMe = member.PlayerId == (team is null ? GameState.Player.Id : ServiceLocator.Teams.MyTeam?.TeamId);
        GetComponent<Panel>()!.Style = App.Styles.Get<SurfaceStyle>(isMe ? "row-me" : "row");
        RankLabel.Text = StringUtils.FormatNumber(member.Rank + 1);
        UIUtils.ShowMedal(Medal, RankLabel, member.Rank + 1);
        ScoreLabel.Text = StringUtils.FormatNumber(member.Score);
        UIUtils.ShowPrize(prize, RewardContainer, RewardImage, RewardLabel);
        var name = Player.NameLabel!.Transform;
        // A negative X pulls the name's right edge inward, by 426 instead of 262 when a prize
        // needs space too.
        name.OffsetMax = name.OffsetMax with { X = prize is null ? -RoomForScore : -RoomForPrize };
        if (isOther)
        {
            ShowName(member.PlayerId, team);
        }
    }

    private void ShowName(long id, TeamSummary? team)
    {
        Player.SceneObject.SetActive(team is null);
        TeamName.SceneObject.SetActive(team is not null);
        Emblem.LoadEmblem(team?.TeamId ?? 0, team?.TeamEmblem).WrapErrors();
        TeamName.Text = team?.TeamNameWithoutSuffix ?? "";
        if (team is null)
        {
            Player.Setup(id);
        }
    }

    private void OnClick()
    {
        // Teams open from the row itself; a player's tap does nothing until their profile is
        // cached.
        if (_row is { Team: { } team })
        {
            TeamInfoDialog.Display(team).WrapErrors();
        }
        else if (ServiceLocator.Social.Profiles.GetCachedProfile(_row?.Member.PlayerId ?? 0) is { } profile)
        {
            PlayerDetailsDialog.Display(profile).WrapErrors();
        }
    }
}
