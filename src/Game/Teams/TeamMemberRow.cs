/*
 * Fills one row of a member list and handles taps on it. Setup may run again on the same row for
 * another member, so it keeps the current one in _member, which the online check and OnClick read
 * later. Update repeats only the online check, because a member can come or go without a new
 * Setup.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A member of the player's team. A tap opens the profile, or for officers the options for this member.</summary>
public sealed class TeamMemberRow : Component
{
    public TextLabel RankLabel = null!;
    public RoundAvatar Avatar = null!;
    public TextLabel ScreenName = null!;
    public TextLabel LevelLabel = null!;
    public SceneObject RoleChip = null!;
    public TextLabel RoleLabel = null!;
    public SceneObject OnlineBadge = null!;

    private readonly Pulse _looks = new(1);
    private TeamMemberCellData? _member;

    public void Setup(TeamMemberCellData member)
    {
        // Avoids loading the avatar again when the same member is shown unchanged. On the first
        // call _member is null, so the ids differ and the right side isn't evaluated.
        bool isOther = _member?.PlayerId != member.PlayerId || _member.Profile != member.Profile;
        _member = member;
        bool isMe = member.PlayerId == GameState.Player.Id;
        GetComponent<Panel>()!.Style = App.Styles.Get<SurfaceStyle>(isMe ? "row-me" : "row");
        RankLabel.Text = StringUtils.FormatNumber(member.Rank);
        ScreenName.Text = PlayerProfile.GetDisplayName(member.Profile);
        LevelLabel.Text = member.Profile is null ? "" : PlayerProfile.DescribeLevel(TeamMemberCellData.LevelOf(member.Profile));
        RoleChip.SetActive(member.Role > TeamRole.Member);
        RoleLabel.Text = Loc.alize(member.Role >= TeamRole.Admin ? "guild_role_leader" : "guild_role_officer");
        if (isOther)
        {
            Avatar.Show(face => UIUtils.LoadPlayerProfileIcon(member.Profile, face)).WrapErrors();
        }

        ShowWhetherOnline();
    }

    protected override void Update()
    {
        if (_looks.Beats())
        {
            ShowWhetherOnline();
        }
    }

    private void ShowWhetherOnline() =>
        OnlineBadge.SetActive(_member is not null && ServiceLocator.Chat.TeamChat?.IsPlayerOnline(_member.PlayerId) == true);

    private void OnClick()
    {
        if (_member is not { Profile: { } profile } row)
        {
            return;
        }

        var teams = ServiceLocator.Teams;
        // The role comes from the current team, since the row's copy may be outdated. Equal roles
        // fail the last test, so an officer who taps another officer gets the plain profile.
        if (teams.CurrentPlayerIsAtLeastOfficer && !profile.IsMe && teams.MyTeam?.GetMember(row.PlayerId) is { } member && teams.MyRole > member.Role)
        {
            EditTeamMemberDialog.Display(member, profile).WrapErrors();
        }
        else
        {
            PlayerDetailsDialog.Display(profile).WrapErrors();
        }
    }
}
