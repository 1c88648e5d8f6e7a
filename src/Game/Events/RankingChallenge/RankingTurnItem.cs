using Studio.Engine;

namespace Studio.Game;

/// <summary>One turn of a match that has ended: its points, or a bomb for a bust.</summary>
public sealed class RankingTurnItem : Component
{
    public TextLabel TurnLabel = null!;
    public TextLabel ScoreLabel = null!;
    public SceneObject Bust = null!;

    public void Show(int turn, int score)
    {
        TurnLabel.Text = StringUtils.FormatNumber(turn);
        ScoreLabel.Text = score > 0 ? StringUtils.FormatNumber(score) : "";
        Bust.SetActive(score == 0);
    }
}
