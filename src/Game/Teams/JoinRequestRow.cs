/*
 * Shows one join request and carries out the officer's answer to it. Setup fills the widgets from
 * a JoinRequestData, and both buttons go through Decide, which sends the answer by
 * GameTeamManager. The state is kept in the data object, not in the row, so it survives when the
 * row is given another request.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A player who wants to join the team, with buttons to accept or decline.</summary>
public sealed class JoinRequestRow : Component
{
    public RoundAvatar Avatar = null!;
    public TextLabel ScreenName = null!;
    public TextLabel LevelLabel = null!;
    public StateSwitch State = null!;

    private JoinRequestData? _data;

    public void Setup(JoinRequestData data)
    {
        // The avatar is loaded only for a new data object, because Show calls Setup again for the
        // same one at each change of state.
        if (_data != data)
        {
            _data = data;
            Avatar.Show(face => UIUtils.LoadPlayerProfileIcon(data.Profile, face)).WrapErrors();
        }

        ScreenName.Text = PlayerProfile.GetDisplayName(data.Profile);
        LevelLabel.Text = data.Profile is null ? "" : PlayerProfile.DescribeLevel(data.Profile.Level);
        State.SafeSetState(data.State.ToString());
    }

    private Task OnAcceptClicked() => Decide(JoinRequestState.Approved, ServiceLocator.Teams.ApproveJoinRequest);

    private Task OnDeclineClicked() => Decide(JoinRequestState.Declined, request => ServiceLocator.Teams.IgnoreJoinRequests([request]));

    /// <summary>Sends the decision to the service. If that fails, the request stays open.</summary>
    private async Task Decide(JoinRequestState state, Func<TeamJoinRequest, Task<bool>> tell)
    {
        // Keeps the request that was clicked, since Setup can replace _data during the wait.
        var data = _data!;
        Show(data, JoinRequestState.Sending);
        bool isDone = false;
        try
        {
            isDone = await tell(data.Request);
        }
        finally
        {
            // Also runs if the call throws, so the request can't stay in Sending. The exception
            // then skips the failure message below.
            Show(data, isDone ? state : JoinRequestState.Open);
        }

        if (!isDone)
        {
            TeamDialog.TellFailure();
        }
    }

    private void Show(JoinRequestData data, JoinRequestState state)
    {
        data.State = state;
        // A late answer still updates its data, but must not redraw a row that is destroyed or
        // shows another player.
        if (!IsDestroyed && _data == data)
        {
            Setup(data);
        }
    }

    private void OnClick()
    {
        if (_data?.Profile is { } profile)
        {
            PlayerDetailsDialog.Display(profile).WrapErrors();
        }
    }
}
