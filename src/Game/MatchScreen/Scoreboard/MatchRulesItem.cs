using Studio.Engine;

namespace Studio.Game;

/// <summary>One combination and its points.</summary>
public sealed class MatchRulesItem : Component
{
    private const int DiceInLine = 3;

    /// <summary>Single dice score most often, and have room to be larger.</summary>
    private const float SingleScale = 1.5f;

    public Grid Dice = null!;

    /// <summary>Only where there is room for it.</summary>
    public TextLabel? NameLabel;

    public TextLabel PointsLabel = null!;

    /// <param name="name">The key of its name; empty where the dice say it all.</param>
    public void Setup(int[] faces, int points, string name)
    {
        PointsLabel.Text = StringUtils.FormatNumber(points);
        NameLabel.SafeSetActive(name.Length > 0);
        if (name.Length > 0)
        {
            NameLabel.SafeSetText(Loc.alize(name));
        }

        foreach (int face in faces)
        {
            var die = new SceneObject("Die");
            die.SetParent(Dice.SceneObject);
            die.AddComponent<Picture>().Sprite = App.Sprites.Find($"icons/dice-{face}");
        }

        Dice.Columns = faces.Length == 4 ? 2 : Math.Min(faces.Length, DiceInLine);
        if (faces.Length == 1)
        {
            Dice.CellSize *= SingleScale;
        }
    }
}
