/*
 * Lists the pending join requests together with those decided since the tab was opened. Display
 * empties _rows and starts a render, and OnTeamUpdated renders again but keeps the rows. Render
 * waits for the profiles of the applicants, then Show merges the pending requests into _rows.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The tab in which officers decide who joins the team.</summary>
public sealed class TeamRequestsTab : TabContent, ITeamTab
{
    public RecyclingList Requests = null!;
    public JoinRequestRow RequestRow = null!;
    public SceneObject LoadingState = null!;
    public SceneObject EmptyState = null!;

    /// <summary>The visible requests. A request that was decided stays visible until the tab is opened again.</summary>
    private readonly List<JoinRequestData> _rows = [];

    private int _render;

    public override void Display()
    {
        base.Display();
        _rows.Clear();
        OnTeamUpdated();
    }

    public void OnTeamUpdated() => Render().WrapErrors();

    private async Task Render()
    {
        // Numbers this run, so that after the wait only the latest one fills the list.
        int render = ++_render;
        var waiting = ServiceLocator.Teams.MyTeam?.PendingRequests ?? [];
        var profiles = ServiceLocator.Social.Profiles;
        // With no pending requests TrueForAll is true, so the loading state stays hidden.
        LoadingState.SetActive(_rows.Count == 0 && !waiting.TrueForAll(request => profiles.HasPlayerProfileCached(request.PlayerId)));
        EmptyState.SetActive(false);
        try
        {
            await profiles.LoadPlayerProfiles(waiting.Select(request => request.PlayerId));
        }
        finally
        {
            // Being in the finally block, this shows the requests even if loading the profiles
            // fails.
            if (!IsDestroyed && render == _render)
            {
                Show(waiting);
            }
        }
    }

    private void Show(List<TeamJoinRequest> waiting)
    {
        // Requests that another officer has decided are removed.
        _rows.RemoveAll(row => row.State == JoinRequestState.Open && !waiting.Exists(request => request.PlayerId == row.Request.PlayerId));
        // Adds only players who have no row yet, so existing rows keep their state and order.
        _rows.AddRange(waiting.Where(request => !_rows.Exists(row => row.Request.PlayerId == request.PlayerId)).Select(request => new JoinRequestData(request)));
        LoadingState.SetActive(false);
        EmptyState.SetActive(_rows.Count == 0);
        Requests.Show(_rows, RequestRow, (row, data) => row.Setup(data));
    }
}
