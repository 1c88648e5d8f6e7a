using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the letters from which a level's words are made.</summary>
public sealed class DishLetter : Component
{
    public TextLabel Letter = null!;

    /// <summary>Shown while the letter is selected.</summary>
    public SceneObject Outline = null!;

    public void SetLetter(string letter) => Letter.Text = letter;

    public void SetSelected(bool isSelected)
    {
        if (isSelected && !Outline.ActiveSelf)
        {
            Transform.KillTweens();
            Transform.LocalScale = System.Numerics.Vector3.One;
            Transform.PunchScale(0.2f, 0.35f, vibrato: 1);
        }

        Outline.SetActive(isSelected);
    }
}
