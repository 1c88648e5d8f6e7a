using Studio.Engine;

namespace Studio.Game;

/// <summary>A star and the condition for winning it.</summary>
public sealed class DailyPuzzleStar : Component
{
    public TextLabel ScoreThreshold = null!;

    /// <summary>Sparkles shown when the star appears.</summary>
    public SceneObject IntroPFX = null!;

    public void SetThreshold(int score) => ScoreThreshold.Text = StringUtils.FormatNumber(score);

    public void PlayIntroPFX() => IntroPFX.SetActive(true);
}
