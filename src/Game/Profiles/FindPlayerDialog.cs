using Studio.Engine;

namespace Studio.Game;

/// <summary>Finds players by their names, to play with them.</summary>
public sealed class FindPlayerDialog : BaseDialog<FindPlayerDialogParameters>
{
    private const int ShortestTerm = 3;
    private const int MostResults = 100;

    /// <summary>For how many of the results it is shown whether the player is there. Further down nobody looks.</summary>
    private const int MostFollowed = 20;

    public ScrollingListView SearchContents = null!;
    public InputField SearchInput = null!;
    public TextLabel SearchErrorText = null!;
    public SceneObject SearchLoadingScreen = null!;

    /// <summary>The services inside this game are the player's own: nobody else plays there, nor can come.</summary>
    public List<SceneObject> Others = [];

    /// <summary>Stands where the results come, until there are some.</summary>
    public SceneObject EmptyState = null!;

    private int _search;

    /// <summary>Ends when the dialog has closed; true when a match has begun.</summary>
    public static Task<bool> Display() => new FindPlayerDialogParameters().Open();

    public void SetMatchStarted() => Parameters.Result = true;

    protected override void Show()
    {
        SearchContents.Init();
        Others.SafeSetActive(!GameApp.Current.HasOwnServices);
        Say(Loc.alize("player_search_invitation"));
    }

    /// <summary>Takes the seat beside somebody who waits, or waits for somebody to come.</summary>
    private async Task OnAnybodyClicked()
    {
        if (await ServiceLocator.Zomper.BeginPlayWithAnybody("find_anybody"))
        {
            SetMatchStarted();
            Close();
        }
    }

    /// <summary>Invites friends who don't play yet.</summary>
    private Task OnInviteClicked() => InviteFriendDialog.Display();

    /// <summary>Searches for the name. Of several searches only the last one shows its results.</summary>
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

    /// <summary>Tells something where the results would be; the player types on.</summary>
    private void Say(string message)
    {
        SearchErrorText.Text = message;
        Show(EmptyState);
        SearchInput.TakeFocus();
    }

    private void Show(SceneObject part) => UIUtils.ShowOnly(part, SearchLoadingScreen, EmptyState, SearchContents.SceneObject);
}
