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
        foreach (int face in faces)
        {
            var die = new SceneObject("Die");
            die.SetParent(Dice);
            die.AddComponent<Picture>().Sprite = App.Sprites.Find($"icons/dice-{face}");
        }

        Widen(0);
    }

    /// <summary>Gives the dice more room to the right, which they take as far as they need it.</summary>
    public void Widen(float extra)
    {
        var room = Dice.Transform;
        room.SetSize(new Vector2(room.Width + extra, room.Height));
        room.AnchoredPosition += new Vector2(extra * room.Pivot.X, 0);
        float size = Math.Min(DieSize, (room.Width / Dice.Children.Count) - Dice.GetComponent<Row>()!.Spacing);
        foreach (var die in Dice.Children)
        {
            die.Transform.SetSize(new Vector2(size));
        }
    }
}
