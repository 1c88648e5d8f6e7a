using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's statistics on a board, with a bar for each number of guesses.</summary>
public sealed class LetrixBoardStatsUI : Component
{
    private const int TimeParts = 2;

    public TextLabel TimeText = null!;
    public TextLabel TimeBestText = null!;
    public TextLabel PlayedText = null!;
    public TextLabel WinPercText = null!;
    public TextLabel StreakText = null!;
    public TextLabel StreakBestText = null!;

    /// <summary>Shows the time spent on the latest word.</summary>
    public SceneObject TimeStatItem = null!;

    /// <summary>The last bar includes all higher numbers.</summary>
    public List<LetrixBoardStatsGraphItem> BarItems = [];

    public void Setup(int gameBoardEtid, LetrixActiveBoardWord? activeWord)
    {
        SetTimeText(activeWord);
        GameState.Player.LetrixBoardStates.TryGetValue(gameBoardEtid, out var board);
        var stats = board?.BoardStats;
        TimeBestText.Text = stats is null ? "00:00:00" : FormatTime(stats.PlayTimeBest);
        PlayedText.Text = StringUtils.FormatNumber(stats?.WordsPlayed ?? 0);
        WinPercText.Text = (stats is { WordsPlayed: > 0 } ? MathF.Round((float)stats.WordsCompleted / stats.WordsPlayed * 100) : 0) + "%";
        StreakText.Text = StringUtils.FormatNumber(stats?.WinStreak ?? 0);
        StreakBestText.Text = StringUtils.FormatNumber(stats?.WinStreakBest ?? 0);
        ServiceLocator.LetrixManager.TryGetBoardWordState(activeWord, out var word);
        ShowBars(stats?.CompletedGuessCounts.ToArray() ?? [], word?.FinishedCorrectly == true ? word.Guesses.Count : 0);
    }

    public void SetTimeText(LetrixActiveBoardWord? activeWord)
    {
        bool isKnown = ServiceLocator.LetrixManager.TryGetBoardWordState(activeWord, out var state);
        TimeStatItem.SetActive(isKnown);
        TimeText.Text = isKnown ? FormatTime(state!.PlayTimeMs / 1000) : "";
    }

    /// <param name="counts">How many words took each number of guesses, from 1.</param>
    /// <param name="guesses">The guesses for the latest word, or 0 if it wasn't found.</param>
    private void ShowBars(int[] counts, int guesses)
    {
        int last = BarItems.Count - 1;
        int more = counts.Skip(last).Sum();
        int most = Math.Max(Math.Max(more, counts.Take(last).DefaultIfEmpty().Max()), 1);
        for (int i = 0; i < last; i++)
        {
            BarItems[i].Setup(i, counts.ElementAtOrDefault(i), most, lastItem: false, isNew: i + 1 == guesses);
        }

        BarItems[last].SceneObject.SetActive(more > 0);
        BarItems[last].Setup(last, more, most, lastItem: true, isNew: guesses > last);
    }

    private static string FormatTime(int seconds) => StringUtils.FormatTime(TimeSpan.FromSeconds(seconds), TimeParts);
}
