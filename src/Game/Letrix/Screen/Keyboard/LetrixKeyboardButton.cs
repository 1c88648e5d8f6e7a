using Studio.Engine;

namespace Studio.Game;

/// <summary>A letter key. It takes no touches itself: the keyboard finds the key that is meant.</summary>
public sealed class LetrixKeyboardButton : LetrixLetterKey
{
    /// <summary>A finger that comes down here means this key.</summary>
    public RectTransform DownContainer = null!;

    /// <summary>A finger that slides in here means this key. It is smaller, so that a finger on the border doesn't flicker.</summary>
    public RectTransform DragOverContainer = null!;

    /// <summary>Tells that the key offers other letters.</summary>
    public SceneObject SubLettersIndicator = null!;

    /// <summary>The best that is known about the other letters.</summary>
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

    /// <summary>Answers a letter that was typed, wherever it was typed.</summary>
    public void PlayTyped() => Punch(-0.12f, 0.18f);

    /// <summary>Draws the eye to help that was paid for.</summary>
    public void PlayFound() => Punch(0.35f, 0.6f);

    private void Punch(float scale, float seconds)
    {
        Background.Transform.KillTweens();
        Background.Transform.SafeSetScale(1);
        Background.Transform.PunchScale(scale, seconds, 1, 0);
    }
}
