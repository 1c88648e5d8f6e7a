/*
 * Presents a team summary and offers the actions that fit the player's relation to that team. The
 * texts are filled once from the summary when the dialog opens, while the buttons are worked out
 * again from the team manager's current state after each team update. Joining goes through the
 * team dialog's shared method, and leaving goes through the manager after a confirmation. Another
 * player's team is loaded by its id before the dialog opens.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a team's public data. Players can join here, members can leave, and the leader can edit the team.</summary>
public sealed class TeamInfoDialog : BaseDialog<TeamInfoDialogParams>
{
    private static readonly Logger _log = Logger.For<TeamInfoDialog>();

    public TeamEmblem Emblem = null!;
    public TextLabel TeamNameText = null!;
    public TextLabel MemberCountLabel = null!;
    public TextLabel TotalScoreLabel = null!;
    public TextLabel WeeklyHelpsLabel = null!;
    public TextLabel MinLevelRequiredLabel = null!;
    public TextLabel JoinPolicyLabel = null!;
    public SceneObject JoinButton = null!;
    public TextLabel JoinText = null!;
    public SceneObject WaitingState = null!;
    public SceneObject LeaveButton = null!;
    public SceneObject EditButton = null!;

    private static GameTeamManager Teams => ServiceLocator.Teams;

    private TeamSummary Team => Parameters.Team;

    /// <summary>
    /// False when the player has no team, since null never equals an id.
    /// </summary>
    private bool IsMine => Teams.MyTeam?.TeamId == Team.TeamId;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display(TeamSummary team) => new TeamInfoDialogParams { Team = team, Result = true }.Open();

    public static Task<bool> Display(Team team) => Display(team.ToSummary());

    /// <summary>Loads and shows another player's team. For the player's own profile, opens the team dialog instead.</summary>
    public static async Task DisplayTeamOf(PlayerProfile profile)
    {
        // The player's own team needs no lookup, as the team dialog takes it from the manager.
        if (profile.IsMe)
        {
            await TeamDialog.Display();
        }
        else if (await LoadingScreen.During(Loc.alize("guild_looking_loading_screen"), () => Teams.GetTeamSummary(profile.GuildId)) is { } team)
        {
            await Display(team);
        }
        else
        {
            _log.Info($"Team {profile.GuildId} is gone, or could not be loaded");
            AlertDialog.Display(Loc.alize("guild_load_failed_title"), Loc.alize("guild_load_failed_body")).WrapErrors();
        }
    }

    protected override void Show()
    {
        Emblem.LoadEmblem(Team.TeamId, Team.TeamEmblem).WrapErrors();
        TeamNameText.Text = Team.TeamNameWithoutSuffix;
        MemberCountLabel.Text = TeamTexts.Capacity("guild_capacity_label", Team.TeamMemberCount, Team.TeamMemberCapacity);
        TotalScoreLabel.Text = StringUtils.FormatNumber(Team.TotalProgressionScore);
        WeeklyHelpsLabel.Text = StringUtils.FormatNumber(Team.WeeklyHelps);
        MinLevelRequiredLabel.Text = TeamTexts.MinLevel(Team.MinLevel);
        JoinPolicyLabel.Text = Loc.alize(Team.JoinPolicy == TeamJoinPolicy.TeamPolicyOpen ? "guild_join_policy_open" : "guild_join_policy_closed");
        ShowButtons();
        // This handler must be removed again in OnDestroy, or the manager would keep the dialog
        // alive and update its destroyed buttons.
        Teams.OnCurrentTeamUpdated += OnCurrentTeamUpdated;
    }

    protected override void OnDestroy()
    {
        // Removing a handler that was never added does nothing, so this also works if the dialog
        // was never shown.
        Teams.OnCurrentTeamUpdated -= OnCurrentTeamUpdated;
        base.OnDestroy();
    }

    /// <summary>Updates the buttons, for example when the player was accepted or made the leader.</summary>
    private void OnCurrentTeamUpdated(Team? team) => ShowButtons();

    private void ShowButtons()
    {
        JoinButton.SetActive(Teams.CanJoinTeam(Team));
        // Any policy other than open means that the player has to ask.
        JoinText.Text = Loc.alize(Team.JoinPolicy == TeamJoinPolicy.TeamPolicyOpen ? "guild_join" : "guild_ask");
        // The summary may still be marked as awaiting after the player was accepted, so having a
        // team hides the waiting state.
        WaitingState.SetActive(Team.IsAwaiting && Teams.MyTeam is null);
        LeaveButton.SetActive(IsMine);
        EditButton.SetActive(IsMine && Teams.IsLeader);
    }

    private async Task OnJoinClicked()
    {
        // If approval is needed, the call marks this same summary as awaiting, and the refresh
        // below then shows the waiting state. The dialog may have been closed during the wait, in
        // which case its buttons are left alone.
        if (await TeamDialog.Join(Team, "team_info") == ServiceErrorCodes.OK)
        {
            Close();
        }
        else if (!IsClosed)
        {
            ShowButtons();
        }
    }

    private async Task OnLeaveClicked()
    {
        string name = Team.TeamNameWithoutSuffix;
        // The player's team may have changed since the buttons were last drawn. Then there is
        // nothing to leave here, and the dialog just closes.
        if (Teams.MyTeam is not { } team || !IsMine)
        {
            Close();
            return;
        }

        // A leader must hand over the role before leaving others behind: with 2 members this
        // stops, while a leader who is alone can go on.
        if (Teams.MyRole == TeamRole.Admin && team.Roster.Count > 1)
        {
            AlertDialog.Display(Loc.alize("abdication_required_title"), Loc.alize("abdication_required_body", "teamName", name), systemLayer: true).WrapErrors();
            return;
        }

        if (!await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Neutral,
            Loc.alize("guild_leave_confirm_title"),
            Loc.alize("guild_leave_confirm_body", "guildName", name),
            Loc.alize("leave_confirm"),
            Loc.alize("leave_cancel"),
            systemLayer: true))
        {
            return;
        }

        // The dialog stays open after a failure, so the player can try again.
        if (await LoadingScreen.During(Loc.alize("guild_leaving_loading_screen", "guildName", name), Teams.LeaveTeam))
        {
            Close();
        }
        else
        {
            TeamDialog.TellFailure();
        }
    }

    private void OnEditTeamClicked()
    {
        // Editing takes the full team from the manager, because this dialog only holds the public
        // summary.
        var team = Teams.MyTeam;
        Close();
        CreateEditTeamDialog.Display(team).WrapErrors();
    }
}
