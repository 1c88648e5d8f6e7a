using Studio.Engine;

namespace Studio.Game;

/// <summary>A letter key. It doesn't handle touches: the keyboard determines which key is meant.</summary>
public sealed class LetrixKeyboardButton : LetrixLetterKey
{
    /// <summary>A touch that starts in this area selects the key.</summary>
    public RectTransform DownContainer = null!;

    /// <summary>
    /// A finger that slides into this area selects the key. It is smaller, so that a finger at the border doesn't flicker between two keys.
    /// </summary>
    public RectTransform DragOverContainer = null!;

    /// <summary>Shows that the key offers other letters.</summary>
    public SceneObject SubLettersIndicator = null!;

    /// <summary>Shows the best state of the other letters.</summary>
    public Panel SubLetterBackground = null!;

    public void Init(string letter, bool hasSubLetters)
    {
        SetLetter(letter);
        SceneObject.Name = "Key" + letter.ToUpperInvariant();
        SubLettersIndicator.SetActive(hasSubLetters);
    }

    public override void SetLetterState(LetrixLetterState state)
    {
        base.SetLetterState(state);
        LetterText.Alpha = state == LetrixLetterState.NotUsed ? 0.55f : 1;
    }

    public void SetSubLetterState(LetrixLetterState state)
    {
        bool isFound = state is LetrixLetterState.InWord or LetrixLetterState.Correct;
        SubLetterBackground.SceneObject.SetActive(isFound);
        if (isFound)
        {
            SubLetterBackground.Style = GetStyle(state);
        }
    }

    /// <summary>Animates a typed letter, whichever keyboard it was typed on.</summary>
    public void PlayTyped() => Punch(-0.12f, 0.18f);

    /// <summary>Draws attention to a hint that the player has paid for.</summary>
    public void PlayFound() => Punch(0.35f, 0.6f);

    private void Punch(float scale, float seconds)
    {
        Background.Transform.KillTweens();
        Background.Transform.SafeSetScale(1);
        Background.Transform.PunchScale(scale, seconds, 1, 0);
    }
}
