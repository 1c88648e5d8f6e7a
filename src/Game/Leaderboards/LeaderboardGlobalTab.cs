using Studio.Engine;

namespace Studio.Game;

/// <summary>The best players worldwide. They are loaded once, when the tab is first opened.</summary>
public sealed class LeaderboardGlobalTab : TabContent
{
    private const int MostPlayers = 100;

    private static readonly Logger _log = Logger.For<LeaderboardGlobalTab>();

    public ScrollingListView GlobalContents = null!;
    public SceneObject LoadingState = null!;
    public SceneObject FailedState = null!;

    /// <summary>Shown below the list if the player is the only one on it. Offers to invite friends.</summary>
    public SceneObject AloneState = null!;

    private bool _hasFetchedGlobal;

    /// <summary>The name of the leaderboard.</summary>
    public string LeaderboardName { get; set; } = "";

    public override void Display()
    {
        base.Display();
        if (!_hasFetchedGlobal)
        {
            _hasFetchedGlobal = true;
            GlobalContents.Init();
            Fetch().WrapErrors();
        }
    }

    private Task OnInviteClicked() => InviteFriendDialog.Display();

    private void OnRetryClicked() => Fetch().WrapErrors();

    /// <summary>Loads the leaderboard. The player's own score is sent first, since an earlier update may have failed.</summary>
    private async Task Fetch()
    {
        Show(LoadingState);
        List<LeaderboardRecord>? places = null;
        try
        {
            var social = ServiceLocator.Social;
            if (!social.IsOffline)
            {
                await ServiceLocator.GameLeaderboard.UpdateValidWordSubmittedAndProgressionScore();
                places = (await social.Leaderboards.QueryTop(LeaderboardName, "", MostPlayers, 0, null))?.Records;
            }
        }
        finally
        {
            if (!IsDestroyed)
            {
                ShowPlaces(places ?? []);
            }
        }
    }

    private void ShowPlaces(List<LeaderboardRecord> places)
    {
        var known = places.FindAll(place => place.LoadedProfile is not null);
        if (known.Count < places.Count)
        {
            _log.Error("Loaded profile was null");
        }

        // The list should contain at least the player, so an empty one means that something went wrong.
        Show(known.Count > 0 ? GlobalContents.SceneObject : FailedState);
        AloneState.SetActive(known.Count == 1);
        LeaderboardCell.Fill(GlobalContents, known);
    }

    private void Show(SceneObject part) => UIUtils.ShowOnly(part, LoadingState, FailedState, GlobalContents.SceneObject);
}
