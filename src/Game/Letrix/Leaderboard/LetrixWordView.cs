using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the day's words with its points. Empty until the word is finished.</summary>
public sealed class LetrixWordView : Component
{
    /// <summary>"correct", "wrong" or "empty".</summary>
    public StateSwitch Switch = null!;
    public TextLabel Word = null!;
    public TextLabel Points = null!;
    public TextLabel IndexLabel = null!;

    public void Render(int index, LetrixBoardWordState? state, int score)
    {
        Switch.State = state is null ? "empty" : state.FinishedCorrectly ? "correct" : "wrong";
        Word.Text = state?.Word.ToUpper(LocaleUtils.Culture) ?? "";
        Points.Text = state is null ? "" : LetrixLeaderboardHelpDialog.GetPoints(score);
        IndexLabel.Text = StringUtils.FormatNumber(index + 1);
    }
}
