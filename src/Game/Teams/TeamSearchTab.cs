/*
 * Fills one list from either recommendations or a search by name. Both go through Find, which
 * shows the loading state, awaits the teams and passes them to ShowResults. Show makes just one of
 * the loading state, the empty state and the list visible. _search numbers the requests so that
 * late answers are dropped, and _last keeps the latest one for a retry.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Recommends teams and searches for them by name. Players without a team can also create one.</summary>
public sealed class TeamSearchTab : TabContent
{
    private const int ShortestTerm = 3;

    public InputField SearchInput = null!;
    public RecyclingList Results = null!;
    public TeamRow TeamRow = null!;
    public TextLabel TitleLabel = null!;
    public SceneObject LoadingState = null!;

    /// <summary>Replaces the list if there are no teams to show.</summary>
    public SceneObject EmptyState = null!;

    public TextLabel EmptyText = null!;
    public SceneObject RetryButton = null!;
    public SceneObject CreateButton = null!;

    private int _search;
    private Func<Task<List<TeamSummary>?>> _last = null!;

    private static GameTeamManager Teams => ServiceLocator.Teams;

    public override void Display()
    {
        base.Display();
        SearchInput.Text = "";
        // The button and the space below the list go together: the list ends 190 units higher
        // while the button is visible.
        CreateButton.SetActive(Teams.MyTeam is null);
        ((RectTransform)Results.Transform).OffsetMin = Results.Transform.OffsetMin with { Y = Teams.MyTeam is null ? 190 : 0 };
        Recommend();
    }

    private void Recommend() => Find(Teams.Recommend, "guild_recommended").WrapErrors();

    /// <summary>Searches for teams by name. Without a name, shows the recommended teams again.</summary>
    private void OnSearchClicked()
    {
        string term = SearchInput.Text.Trim();
        if (term.Length == 0)
        {
            Recommend();
        }
        else if (term.Length < ShortestTerm)
        {
            // Outdates a search that is still running, whose results would otherwise replace the
            // message. For example, "ab" has 2 characters and stops here.
            _search++;
            Say("guild_search_error_too_short", canRetry: false);
        }
        else
        {
            Find(() => Teams.Search(term), "guild_found").WrapErrors();
        }
    }

    /// <summary>
    /// Repeats the last request with its own term, even if the input has changed since. The empty
    /// title keeps the current heading.
    /// </summary>
    private void OnRetryClicked() => Find(_last, "").WrapErrors();

    private Task OnCreateClicked() => CreateEditTeamDialog.Display(null);

    /// <summary>Shows the teams that were found. If several searches are running, only the last one counts.</summary>
    private async Task Find(Func<Task<List<TeamSummary>?>> find, string title)
    {
        int search = ++_search;
        _last = find;
        if (title.Length > 0)
        {
            TitleLabel.Text = Loc.alize(title);
        }

        Show(LoadingState);
        List<TeamSummary>? found = null;
        try
        {
            found = await find();
        }
        finally
        {
            // If find throws, found is still null and the failure text appears, while the
            // exception goes on to the caller.
            if (!IsDestroyed && search == _search)
            {
                ShowResults(found);
            }
        }
    }

    private void ShowResults(List<TeamSummary>? found)
    {
        // Null means that the request failed, which can be retried. An empty list is a valid
        // answer, so it offers no retry.
        if (found is not { Count: > 0 })
        {
            Say(found is null ? "guild_failed_body" : "guild_search_no_teams_found", canRetry: found is null);
            return;
        }

        Show(Results.SceneObject);
        Results.Show(found, TeamRow, (row, team) => row.Setup(team));
        Results.ScrollPosition = 0;
    }

    private void Say(string key, bool canRetry)
    {
        EmptyText.Text = Loc.alize(key);
        RetryButton.SetActive(canRetry);
        Show(EmptyState);
    }

    private void Show(SceneObject part) => UIUtils.ShowOnly(part, LoadingState, EmptyState, Results.SceneObject);
}
