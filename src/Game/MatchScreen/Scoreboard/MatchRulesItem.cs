using Studio.Engine;

namespace Studio.Game;

/// <summary>A combination and its points.</summary>
public sealed class MatchRulesItem : Component
{
    private const int DiceInLine = 3;

    /// <summary>Single dice are drawn larger, because they score most often and there is enough space.</summary>
    private const float SingleScale = 1.5f;

    public Grid Dice = null!;

    /// <summary>The combination's name, if the layout has space for it.</summary>
    public TextLabel? NameLabel;

    public TextLabel PointsLabel = null!;

    /// <param name="name">The text key of the name; empty if the dice are self-explanatory.</param>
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
