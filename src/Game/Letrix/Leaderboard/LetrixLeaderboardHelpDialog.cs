namespace Studio.Game;

/// <summary>Shows how many points a word is worth, by the number of guesses.</summary>
public sealed class LetrixLeaderboardHelpDialog : BaseDialog
{
    /// <summary>The points for each number of guesses, from 1.</summary>
    public List<TextLabel> PointsPerGuess = [];
    public TextLabel ZeroPointGuess = null!;

    public static void Display() => ServiceLocator.UI.ShowDialog(new LetrixLeaderboardHelpDialogParameters());

    internal static string GetPoints(int points) =>
        Loc.alize("letrix_leaderboard_pts", "points", StringUtils.FormatNumber(points));

    protected override void Show()
    {
        for (int i = 0; i < PointsPerGuess.Count; i++)
        {
            PointsPerGuess[i].Text = GetPoints(ServiceLocator.LetrixManager.GetLeaderboardScoreForGuesses(i + 1));
        }

        ZeroPointGuess.Text = GetPoints(0);
    }
}
