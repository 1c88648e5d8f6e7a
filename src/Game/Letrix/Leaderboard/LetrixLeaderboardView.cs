/*
 * Fills the screen in two stages each time it is shown. Render first fetches the day's first word
 * and the next word to play, then draws the button area and the player's own words. Only then does
 * it load the leaderboard, so a slow or failed load leaves the rest usable. The next word is kept
 * in _next, which the play buttons read when tapped. When the first word's time runs out, the
 * countdown starts Render again.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the player's words of the day with their points, the best players, and a button for the next word.</summary>
public sealed partial class LetrixLeaderboardView : ScreenView
{
    public const int MaxRows = 50;

    public ResourceWidget CoinWidget = null!;
    public TextLabel TimerLabel = null!;
    public RecyclingList Scroller = null!;
    public LetrixLeaderboardCellView CellPrefab = null!;

    /// <summary>Explains why there are no rows.</summary>
    public SceneObject EmptyLeaderboard = null!;
    public TextLabel EmptyText = null!;

    /// <summary>The views of the day's words, one for each board.</summary>
    public List<LetrixWordView> WordsOfTheDay = [];
    public TextLabel MyTotalPoints = null!;

    private static LetrixManager Letrix => ServiceLocator.LetrixManager;

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        SuppressBanner();
        CoinWidget.Init(KnownETs.Gems);
        Render().WrapErrors();
    }

    /// <summary>Shows the players, best first, or an error if the list is null.</summary>
    public void ShowLeaderboard(IReadOnlyList<LetrixLeaderboardCellData>? members)
    {
        // Null and an empty list both give no rows; only the text below tells them apart.
        var rows = members?.Take(MaxRows).ToList() ?? [];
        EmptyLeaderboard.SetActive(rows.Count == 0);
        EmptyText.Text = Loc.alize(members is null ? "letrix_leaderboard_unreachable" : "letrix_leaderboard_empty");
        Scroller.Show(rows, CellPrefab, (row, data) => row.SetData(data));
    }

    private async Task Render()
    {
        TimerLabel.Text = "";
        var firstWord = await Letrix.GetActiveWord(Letrix.EasyBoardEtid) as LetrixTimeLimitedWord;
        var next = await Letrix.GetNextWord();
        // The view may have been destroyed during the awaits above, so nothing may be touched
        // before this check.
        if (IsDestroyed)
        {
            return;
        }

        // Must be set before RenderBottom, which derives the price and the button state from it.
        _next = next;
        if (firstWord is not null)
        {
            Countdown.Begin(TimerLabel, firstWord.endTime, () => Render().WrapErrors());
        }

        RenderBottom();
        RenderWords();
        var members = await Letrix.LoadLeaderboard();
        if (!IsDestroyed)
        {
            ShowLeaderboard(members);
        }
    }

    private void RenderWords()
    {
        var boards = Letrix.GetDailyBoards().ToList();
        int total = 0;
        for (int i = 0; i < WordsOfTheDay.Count; i++)
        {
            // With 3 views but 2 boards, the third view gets null and is drawn empty. Boards
            // beyond the last view are neither shown nor added to the total.
            var state = i < boards.Count ? Letrix.GetFinishedDailyWord(boards[i]) : null;
            // A finished word that wasn't found scores 0, however many guesses it took.
            int score = state?.FinishedCorrectly == true ? Letrix.GetLeaderboardScoreForGuesses(state.Guesses.Count) : 0;
            total += score;
            WordsOfTheDay[i].Render(i, state, score);
        }

        MyTotalPoints.Text = StringUtils.FormatNumber(total);
    }

    private Task OnHelpClicked() => LetrixTutorialDialog.Display();

    private void OnHelpLeaderboardClicked() => LetrixLeaderboardHelpDialog.Display();
}
