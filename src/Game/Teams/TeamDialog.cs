using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The dialog for teams. Members see their team's chat and roster, and officers also the requests to join. Everyone can search for teams.
/// </summary>
public sealed class TeamDialog : BaseDialog<TeamDialogParams>
{
    private const string ChatTabName = "chat";
    private const string TeamTabName = "team";
    private const string SearchTabName = "search";

    /// <summary>The space for the gem counter beside the title.</summary>
    private const float RoomForGems = 150;

    public TabContainer Tabs = null!;
    public SceneObject TabRow = null!;
    public TabButton ChatTab = null!;
    public TabButton TeamTab = null!;
    public TabButton RequestsTab = null!;
    public TabButton EventsTab = null!;
    public TabButton SearchTab = null!;

    private long _teamId;

    private static GameTeamManager Teams => ServiceLocator.Teams;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new TeamDialogParams().Open();

    /// <summary>Joins a team or applies to it, and shows the result.</summary>
    /// <param name="team">The team to join.</param>
    /// <param name="source">Where the player found it.</param>
    /// <returns>The result of <see cref="GameTeamManager.JoinTeam"/>.</returns>
    public static async Task<int> Join(TeamSummary team, string source)
    {
        string name = team.TeamNameWithoutSuffix;
        int code = await LoadingScreen.During(Loc.alize("guild_join_loading_screen", "teamName", name), () => Teams.JoinTeam(team, source));
        switch (code)
        {
            case ServiceErrorCodes.OK:
                Celebrate(Loc.alize("guild_join_splash", "guildName", name));
                break;
            case TeamErrorCodes.WaitingForApproval:
                team.IsAwaiting = true;
                break;
            default:
                string reason = code switch
                {
                    TeamErrorCodes.TeamFull => "guild_join_failed_full",
                    TeamErrorCodes.LevelTooLow => "guild_join_failed_level",
                    TeamErrorCodes.TooManyApplicants => "guild_join_failed_waiting",
                    TeamErrorCodes.JoinedTooOften => "guild_join_failed_often",
                    _ => "guild_failed_body",
                };
                AlertDialog.Display(Loc.alize("guild_join_failed_title"), Loc.alize(reason), systemLayer: true).WrapErrors();
                break;
        }

        return code;
    }

    /// <summary>Celebrates that the player has created or joined a team.</summary>
    public static void Celebrate(string text)
    {
        ServiceLocator.Sound.PlayClip("LevelComplete");
        FlyUpText.PlayGeneric(text, 0, system: true).WrapErrors();
    }

    /// <summary>
    /// Tells the player that an action has failed. While online, the service has refused it, usually because another member was faster.
    /// </summary>
    public static void TellFailure() => AlertDialog.Display(
        Loc.alize("guild_failed_title"), Loc.alize(ServiceLocator.Social.Chat.IsConnected ? "guild_refused_body" : "guild_failed_body"), systemLayer: true).WrapErrors();

    protected override void Show()
    {
        Parameters.Result = true;
        HeaderText.Transform.OffsetMin = HeaderText.Transform.OffsetMin with { X = RoomForGems };
        HeaderText.Transform.OffsetMax = HeaderText.Transform.OffsetMax with { X = -RoomForGems };
        HeaderText.MaxLines = 2;
        Teams.OnCurrentTeamUpdated += OnCurrentTeamUpdated;
        Begin();
        Teams.Refresh().WrapErrors();
        ServiceLocator.TeamEventManager.ClaimAllTeamEvents(() => !IsClosed).WrapErrors();
    }

    protected override void BeforeClose() => Teams.OnCurrentTeamUpdated -= OnCurrentTeamUpdated;

    protected override void OnDestroy()
    {
        Teams.OnCurrentTeamUpdated -= OnCurrentTeamUpdated;
        base.OnDestroy();
    }

    /// <summary>Shows the tabs for the player's current team, or for a player without one.</summary>
    private void Begin()
    {
        var team = Teams.MyTeam;
        _teamId = team?.TeamId ?? 0;
        bool canTalk = team is not null && ServiceLocator.Chat.Enabled;
        ChatTab.SafeSetActive(canTalk);
        TeamTab.SafeSetActive(team is not null);
        EventsTab.SafeSetActive(team is not null && (TeamEventManager.Running ?? TeamEventManager.Coming) is not null);
        TabRow.SetActive(team is not null);
        ShowTeam(team);
        Tabs.Init(canTalk ? ChatTabName : team is not null ? TeamTabName : SearchTabName);
    }

    private void OnCurrentTeamUpdated(Team? team)
    {
        if ((team?.TeamId ?? 0) != _teamId)
        {
            Begin();
            return;
        }

        ShowTeam(team);
        (Tabs.ActiveTab?.Contents as ITeamTab)?.OnTeamUpdated();
    }

    private void ShowTeam(Team? team)
    {
        HeaderText.Text = team?.TeamNameWithoutSuffix ?? Loc.alize("guild_title");
        int waiting = team?.PendingRequests.Count ?? 0;
        RequestsTab.SafeSetActive(Teams.CurrentPlayerIsAtLeastOfficer);
        RequestsTab.BadgeContainer.SafeSetActive(waiting > 0);
        RequestsTab.BadgeText.SafeSetText(StringUtils.FormatNumber(waiting));
        if (Tabs.ActiveTab == RequestsTab && !RequestsTab.SceneObject.ActiveSelf)
        {
            TeamTab.OnClicked();
        }
    }
}
