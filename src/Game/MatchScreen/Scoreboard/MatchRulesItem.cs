using System.Globalization;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>One combination and its points.</summary>
public sealed class MatchRulesItem : Component
{
    private const float DieSize = 34;

    public SceneObject Dice = null!;
    public TextLabel PointsLabel = null!;

    public void Setup(int[] faces, int points)
    {
        PointsLabel.Text = points.ToString(CultureInfo.CurrentCulture);
        float size = Math.Min(DieSize, (Dice.Transform.Width / faces.Length) - Dice.GetComponent<Row>()!.Spacing);
        foreach (int face in faces)
        {
            var die = new SceneObject("Die");
            die.SetParent(Dice);
            die.Transform.SetSize(new Vector2(size));
            die.AddComponent<Picture>().Sprite = App.Sprites.Find($"icons/dice-{face}");
        }
    }
}
