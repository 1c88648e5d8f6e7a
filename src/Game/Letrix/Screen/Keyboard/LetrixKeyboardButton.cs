using Studio.Engine;

namespace Studio.Game;

/// <summary>A letter key, coloured by what is known about its letter. The keyboard around it takes the touches.</summary>
public sealed class LetrixKeyboardButton : Component
{
    public Label LetterText = null!;

    /// <summary>A dot on keys that offer other letters, too.</summary>
    public SceneObject SubLettersIndicator = null!;

    public StateSwitch State = null!;
    public StateSwitch SubState = null!;

    public string Letter { get; private set; } = "";

    public void Init(string letter, bool hasSubLetters)
    {
        Letter = letter;
        SceneObject.Name = "Key" + letter.ToUpperInvariant();
        LetterText.Text = letter.ToUpperInvariant();
        SubLettersIndicator.SetActive(hasSubLetters);
    }

    public void SetLetterState(LetrixLetterState state)
    {
        State.SetState(state.ToString());
        LetterText.Style = App.Layouts.StylesOf("UI/Letrix").Get<TextStyle>(state == LetrixLetterState.Default ? "key" : "key-told");
    }

    /// <summary>The best that is known about the other letters of the key.</summary>
    public void SetSubLetterState(LetrixLetterState state) =>
        SubState.SetState((state == LetrixLetterState.NotUsed ? LetrixLetterState.Default : state).ToString());
}
