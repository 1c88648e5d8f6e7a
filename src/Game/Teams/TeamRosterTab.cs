/*
 * Shows the team's header and its sorted members. Display and OnTeamUpdated both lead to Render,
 * which draws the list at once if each profile is cached, and again after loading them. Display
 * also sets _isOld, which makes the next render with a team fetch the profiles anew. Renders can
 * overlap, and _render tells which one is the latest.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The tab with the members of the player's team.</summary>
public sealed class TeamRosterTab : TabContent, ITeamTab
{
    public TeamEmblem Emblem = null!;
    public TextLabel NameLabel = null!;
    public TextLabel MemberCountLabel = null!;

    /// <summary>Tells officers that they can tap a member for more options.</summary>
    public TextLabel EditPromptLabel = null!;

    public RecyclingList Roster = null!;
    public TeamMemberRow MemberRow = null!;
    public SceneObject LoadingState = null!;

    private int _render;
    private bool _isOld;
    private string _emblem = "";

    private static GameTeamManager Teams => ServiceLocator.Teams;

    private static ProfileManager Profiles => ServiceLocator.Social.Profiles;

    public override void Display()
    {
        base.Display();
        _isOld = true;
        OnTeamUpdated();
    }

    public void OnTeamUpdated() => Render().WrapErrors();

    private async Task Render()
    {
        int render = ++_render;
        // Returning here leaves _isOld set, so the reload still happens once there is a team.
        if (Teams.MyTeam is not { } team)
        {
            return;
        }

        NameLabel.Text = team.TeamNameWithoutSuffix;
        MemberCountLabel.Text = TeamTexts.Capacity("guild_capacity_label_with_members", team.Roster.Count, team.MaxCapacity);
        // Team updates can be frequent, so the emblem is loaded only when it differs from the last
        // one.
        if (_emblem != team.Emblem)
        {
            _emblem = team.Emblem;
            Emblem.LoadEmblem(team.TeamId, team.Emblem).WrapErrors();
        }

        EditPromptLabel.SceneObject.SetActive(Teams.CurrentPlayerIsAtLeastOfficer && team.Roster.Count > 1);
        var ids = team.Roster.ConvertAll(member => member.PlayerId);
        bool isKnown = ids.TrueForAll(Profiles.HasPlayerProfileCached);
        // A list that already has rows stays visible while missing profiles load.
        LoadingState.SetActive(Roster.Count == 0 && !isKnown);
        if (isKnown)
        {
            ShowRoster(team);
        }

        // Names, levels and pictures change, so the profiles are reloaded when the tab opens. They are shown even if the team was refreshed
        // meanwhile.
        bool isOld = _isOld;
        _isOld = false;
        try
        {
            await Profiles.LoadPlayerProfiles(ids, anew: isOld);
        }
        finally
        {
            // A render that reloads may finish after a newer one that only used the cache. It must
            // still draw, or the fresh profiles wouldn't appear.
            if (!IsDestroyed && (isOld || render == _render))
            {
                LoadingState.SetActive(false);
                // The team may have changed during the wait, so the current one is preferred. The
                // earlier one serves if the player no longer has a team.
                ShowRoster(Teams.MyTeam ?? team);
            }
        }
    }

    /// <summary>
    /// Sort numbers the rows after ordering them, so the first is 1. A member without a profile
    /// counts as level 0 within their role.
    /// </summary>
    private void ShowRoster(Team team) => Roster.Show(Sort(team), MemberRow, (row, member) => row.Setup(member));

    /// <summary>Sorts the members by role, leader first, and then by level.</summary>
    private static List<TeamMemberCellData> Sort(Team team) =>
    [
        .. team.Roster.Select(member => (member.PlayerId, member.Role, Profile: Profiles.GetCachedProfile(member.PlayerId)))
            .OrderByDescending(member => member.Role).ThenByDescending(member => TeamMemberCellData.LevelOf(member.Profile))
            .Select((member, place) => new TeamMemberCellData(member.PlayerId, member.Role, member.Profile, place + 1)),
    ];

    private void OnInfoClicked()
    {
        if (Teams.MyTeam is { } team)
        {
            TeamInfoDialog.Display(team).WrapErrors();
        }
    }
}
