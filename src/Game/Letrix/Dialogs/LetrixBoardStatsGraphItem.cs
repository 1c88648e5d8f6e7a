using Studio.Engine;

namespace Studio.Game;

/// <summary>A bar that shows how many words took a certain number of guesses.</summary>
public sealed class LetrixBoardStatsGraphItem : Component
{
    private const float GrowSeconds = 0.5f;

    public TextLabel GuessIndexText = null!;
    public TextLabel GuessCountText = null!;
    public RectTransform BarArea = null!;
    public Panel BarFill = null!;
    public float MinBarHeight = 56;
    public SurfaceStyle ZeroStyle = new();
    public SurfaceStyle NonZeroStyle = new();

    /// <summary>Highlights the bar that the latest word has extended.</summary>
    public SurfaceStyle NewStyle = new();

    /// <param name="guessIndex">The number of guesses, from 0.</param>
    /// <param name="guessCount">How many words took this many guesses.</param>
    /// <param name="guessMaxCount">The count that fills the whole bar.</param>
    /// <param name="lastItem">True if the bar also covers all higher numbers.</param>
    /// <param name="isNew">True if the latest word is included in this bar.</param>
    public void Setup(int guessIndex, int guessCount, int guessMaxCount, bool lastItem, bool isNew)
    {
        GuessIndexText.Text = guessIndex + 1 + (lastItem ? "+" : "");
        GuessCountText.Text = StringUtils.FormatNumber(guessCount);
        BarFill.Style = guessCount == 0 ? ZeroStyle : isNew ? NewStyle : NonZeroStyle;
        float part = Math.Clamp((float)guessCount / guessMaxCount, 0, 1);
        float height = (BarArea.Height - MinBarHeight) * part + MinBarHeight;
        BarFill.Transform.Height = MinBarHeight;
        BarFill.Transform.SizeTo(BarFill.Transform.SizeDelta with { Y = height }, GrowSeconds).Ease(Ease.OutCubic).Delay(0.3f);
    }
}
