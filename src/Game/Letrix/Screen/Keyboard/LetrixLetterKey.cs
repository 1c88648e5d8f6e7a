/*
 * Holds the letter and the look that letter keys have in common. SetLetter fills the label, and
 * SetLetterState picks one of four styles through GetStyle, which subclasses can also use for
 * other panels.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A letter on a background whose colour shows what is known about it.</summary>
public abstract class LetrixLetterKey : Component
{
    public Panel Background = null!;
    public TextLabel LetterText = null!;
    public SurfaceStyle NormalStyle = new();
    public SurfaceStyle CorrectStyle = new();
    public SurfaceStyle InWordStyle = new();
    public SurfaceStyle NotUsedStyle = new();

    /// <summary>The key's letter in lower case.</summary>
    public string Letter { get; private set; } = "";

    /// <summary>
    /// Only the label is upper-cased. Letter keeps the string as passed, because lookups and
    /// comparisons elsewhere use it as the key.
    /// </summary>
    public void SetLetter(string letter)
    {
        Letter = letter;
        LetterText.Text = letter.ToUpperInvariant();
    }

    public virtual void SetLetterState(LetrixLetterState state) => Background.Style = GetStyle(state);

    protected SurfaceStyle GetStyle(LetrixLetterState state) => state switch
    {
        LetrixLetterState.NotUsed => NotUsedStyle,
        LetrixLetterState.InWord => InWordStyle,
        LetrixLetterState.Correct => CorrectStyle,
        _ => NormalStyle,
    };
}
