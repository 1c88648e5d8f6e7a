using System.Globalization;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>One combination and its points.</summary>
public sealed class MatchRulesItem : Component
{
    private const float DieSize = 36;

    public SceneObject Dice = null!;
    public TextLabel PointsLabel = null!;

    public void Setup(int[] faces, int points)
    {
        PointsLabel.Text = points.ToString(CultureInfo.CurrentCulture);
        // Many dice lie over each other.
        Dice.GetComponent<Row>()!.Spacing = Math.Min(2, (Dice.Transform.Width - DieSize * faces.Length) / Math.Max(1, faces.Length - 1));
        foreach (int face in faces)
        {
            var die = new SceneObject("Die");
            die.SetParent(Dice);
            die.Transform.SetSize(new Vector2(DieSize));
            die.AddComponent<Picture>().Sprite = App.Sprites.Find($"icons/dice-{face}");
        }
    }
}
