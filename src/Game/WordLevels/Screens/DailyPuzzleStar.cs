using Studio.Engine;

namespace Studio.Game;

/// <summary>A star, and what it takes to win it.</summary>
public sealed class DailyPuzzleStar : Component
{
    public TextLabel ScoreThreshold = null!;

    /// <summary>Sparkles that come with the star.</summary>
    public SceneObject IntroPFX = null!;

    public void SetThreshold(int score) => ScoreThreshold.Text = StringUtils.FormatNumber(score);

    public void PlayIntroPFX() => IntroPFX.SetActive(true);
}
