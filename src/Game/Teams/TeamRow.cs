/*
 * Shows a team and what the player can do about it: join, ask to join, wait, or see that it is
 * full. Setup may give the row a different team, so _team holds the current one for the click
 * handlers. ShowState runs in Setup and again after a join attempt.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A team in a list, with a button to join it.</summary>
public sealed class TeamRow : Component
{
    public TextLabel TeamName = null!;
    public TextLabel MemberCapacityLabel = null!;
    public TextLabel LevelLabel = null!;
    public TeamEmblem Emblem = null!;
    public SceneObject OpenJoinButton = null!;
    public SceneObject ApprovalNeededButton = null!;
    public SceneObject WaitingState = null!;
    public SceneObject FullState = null!;

    private TeamSummary? _team;

    public void Setup(TeamSummary team)
    {
        // Loads the emblem only if the row gets another team. This must come before _team is
        // assigned.
        if (_team != team)
        {
            Emblem.LoadEmblem(team.TeamId, team.TeamEmblem).WrapErrors();
        }

        _team = team;
        TeamName.Text = team.TeamNameWithoutSuffix;
        MemberCapacityLabel.Text = TeamTexts.Capacity("guild_capacity_label_with_members", team.TeamMemberCount, team.TeamMemberCapacity);
        LevelLabel.Text = TeamTexts.MinLevel(team.MinLevel);
        ShowState(team);
    }

    private void ShowState(TeamSummary team)
    {
        bool isMember = ServiceLocator.Social.Profiles.Me?.GuildId > 0;
        bool canJoin = ServiceLocator.Teams.CanJoinTeam(team);
        OpenJoinButton.SetActive(canJoin && team.JoinPolicy == TeamJoinPolicy.TeamPolicyOpen);
        ApprovalNeededButton.SetActive(canJoin && team.JoinPolicy == TeamJoinPolicy.TeamPolicyApproval);
        WaitingState.SetActive(!isMember && team.IsAwaiting);
        // A pending request takes precedence over a full team, so 50 of 50 members shows the
        // waiting state if the player has already asked.
        FullState.SetActive(!isMember && !team.IsAwaiting && team.TeamMemberCount >= team.TeamMemberCapacity);
    }

    private Task OnClick() => TeamInfoDialog.Display(_team!);

    private async Task OnJoinClicked()
    {
        var team = _team!;
        await TeamDialog.Join(team, "search");
        // The row may show another team by the time the attempt ends, and its buttons must then
        // stay as they are.
        if (!IsDestroyed && _team == team)
        {
            ShowState(team);
        }
    }
}
