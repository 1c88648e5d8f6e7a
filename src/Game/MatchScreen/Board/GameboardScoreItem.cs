using Studio.Engine;

namespace Studio.Game;

/// <summary>A marker that spans the dice of one combination and shows its points.</summary>
public sealed class GameboardScoreItem : Component
{
    public StateSwitch StateSwitch = null!;
    public TextLabel ScoreLabel = null!;

    /// <summary>The part that flies to the scoreboard.</summary>
    public RectTransform ScoreFlyingThing = null!;

    public CanvasGroup Container => SceneObject.GetOrAddComponent<CanvasGroup>();

    /// <summary>Places the marker over the dice from one cell to another.</summary>
    public void Place(RectTransform startCell, RectTransform endCell, int points)
    {
        Points = points;
        StateSwitch.SetState(points != 0 ? "points" : "no-points");
        ScoreLabel.Text = StringUtils.FormatNumber(points);
        var left = startCell.Position;
        var right = endCell.Position;
        Transform.Width = endCell.LocalPosition.X - startCell.LocalPosition.X + endCell.Width;
        Transform.Position = (left + right) / 2;
        Container.Alpha = 1;
    }

    public int Points { get; private set; }
}
