using Studio.Engine;

namespace Studio.Game;

/// <summary>A letter above the finger.</summary>
public sealed class LetrixHoverKey : Component
{
    public Label LetterText = null!;
    public SceneObject Chosen = null!;

    public string Letter { get; private set; } = "";

    public void SetLetter(string letter)
    {
        Letter = letter;
        LetterText.Text = letter.ToUpperInvariant();
    }

    public void SetSelected(bool selected) => Chosen.SetActive(selected);
}
