using Studio.Engine;

namespace Studio.Game;

/// <summary>Searches for players by name and starts matches with them.</summary>
public sealed class FindPlayerDialog : BaseDialog<FindPlayerDialogParameters>
{
    private const int ShortestTerm = 3;
    private const int MostResults = 100;

    /// <summary>The online status is only loaded for this many results, since few players scroll further.</summary>
    private const int MostFollowed = 20;

    public ScrollingListView SearchContents = null!;
    public InputField SearchInput = null!;
    public TextLabel SearchErrorText = null!;
    public SceneObject SearchLoadingScreen = null!;

    /// <summary>Buttons that need other players. Hidden if the game runs its own local services, since nobody else plays there.</summary>
    public List<SceneObject> Others = [];

    /// <summary>Replaces the results while there are none.</summary>
    public SceneObject EmptyState = null!;

    private int _search;

    /// <summary>Completes when the dialog is closed. Returns true if a match was started.</summary>
    public static Task<bool> Display() => new FindPlayerDialogParameters().Open();

    public void SetMatchStarted() => Parameters.Result = true;

    protected override void Show()
    {
        SearchContents.Init();
        Others.SafeSetActive(!GameApp.Current.HasOwnServices);
        Say(Loc.alize("player_search_invitation"));
    }

    /// <summary>Joins a player who is waiting for an opponent, or waits for one.</summary>
    private async Task OnAnybodyClicked()
    {
        if (await ServiceLocator.Zomper.BeginPlayWithAnybody("find_anybody"))
        {
            SetMatchStarted();
            Close();
        }
    }

    /// <summary>Invites friends who don't have the game yet.</summary>
    private Task OnInviteClicked() => InviteFriendDialog.Display();

    /// <summary>Searches for the name. If several searches are running, only the last one shows its results.</summary>
    private void OnSearchClicked()
    {
        string term = SearchInput.Text.Trim();
        if (term.Length < ShortestTerm)
        {
            _search++;
            Say(Loc.alize(term.Length == 0 ? "player_search_error_empty" : "player_search_error_too_short"));
            return;
        }

        Search(term, ++_search).WrapErrors();
    }

    private async Task Search(string term, int search)
    {
        Show(SearchLoadingScreen);
        List<PlayerProfile>? found = null;
        try
        {
            found = await ServiceLocator.Social.Profiles.SearchForPlayers(term, MostResults, 0);
        }
        finally
        {
            if (!IsDestroyed && search == _search)
            {
                ShowResults(found);
            }
        }
    }

    public void ShowResults(List<PlayerProfile>? found)
    {
        if (found is not { Count: > 0 })
        {
            Say(Loc.alize(found is null ? "player_search_failed" : GameApp.Current.HasOwnServices ? "player_search_none_found" : "player_search_none_invite"));
            return;
        }

        Show(SearchContents.SceneObject);
        var best = found.OrderByDescending(profile => profile.Relevancy).ToList();
        SearchContents.Populate(best.Select(profile => new PlayerSearchResultsData { LoadedProfile = profile, ParentDialog = this }));
        ShowWhoIsThere(best).WrapErrors();
    }

    private async Task ShowWhoIsThere(List<PlayerProfile> found)
    {
        await ServiceLocator.Social.Chat.DoPresenceSubscribe(found.Where(profile => !profile.IsBot).Take(MostFollowed).Select(profile => profile.PlayerId));
        if (!IsDestroyed)
        {
            SearchContents.Refresh();
        }
    }

    /// <summary>Shows a message in place of the results, and keeps the focus in the search field.</summary>
    private void Say(string message)
    {
        SearchErrorText.Text = message;
        Show(EmptyState);
        SearchInput.TakeFocus();
    }

    private void Show(SceneObject part) => UIUtils.ShowOnly(part, SearchLoadingScreen, EmptyState, SearchContents.SceneObject);
}
