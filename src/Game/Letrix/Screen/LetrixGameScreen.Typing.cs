/*
 * Turns key presses into changes of the current guess. Physical keys arrive through IFocusable,
 * on-screen keys through the callbacks given to the keyboard, and both end in OnKeyLetter,
 * OnKeyDelete and OnKeyEnter. StartTyping only sets a flag; KeepTyping then takes or gives up the
 * focus, depending on whether something covers the screen.
 */
using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

// Receives letters from the on-screen keyboard and the physical one.
public sealed partial class LetrixGameScreen : IFocusable
{
    private const float ScrollSeconds = 0.35f;

    private bool _isTyping;

    void IFocusable.OnFocus() => App.Host.StartTextInput(SKRect.Empty);

    void IFocusable.OnBlur() => App.Host.StopTextInput();

    void IFocusable.OnText(string text)
    {
        // Each character is taken alone and dropped unless the word's keyboard has it: on a
        // keyboard with only a to z, "A1b" types "a" and "b".
        foreach (string letter in text.ToLowerInvariant().Select(c => c.ToString()).Where(Keyboard.AllLetters.Contains))
        {
            OnKeyLetter(letter);
            Keyboard.PlayTyped(letter);
        }
    }

    bool IFocusable.OnKey(Key key, KeyModifiers modifiers)
    {
        switch (key)
        {
            case Key.Backspace:
                OnKeyDelete();
                return true;
            case Key.Enter:
                OnKeyEnter().WrapErrors();
                return true;
            default:
                return false;
        }
    }

    /// <summary>A restart removes the screen without hiding it first.</summary>
    protected override void OnDisable()
    {
        AdvertBreak.Unsubscribe(OnAppPause);
        StopTyping();
    }

    private void StartTyping() => _isTyping = true;

    private void StopTyping()
    {
        // The flag is cleared as well as the focus, or the next KeepTyping would take the focus
        // back.
        _isTyping = false;
        if (ReferenceEquals(App.Input.Focus, this))
        {
            App.Input.SetFocus(null);
        }
    }

    /// <summary>The screen has the keyboard focus while nothing covers it.</summary>
    private void KeepTyping()
    {
        bool isCovered = PurchaseGuessPopup.IsOpen || ServiceLocator.UI.IsDialogOpen;
        // Takes the focus only when nobody has it, so that a text field elsewhere keeps its input.
        if (_isTyping && !isCovered && App.Input.Focus is null)
        {
            App.Input.SetFocus(this);
        }
        else if (isCovered && ReferenceEquals(App.Input.Focus, this))
        {
            App.Input.SetFocus(null);
        }
    }

    private void OnKeyLetter(string letter)
    {
        GameBoard.ScrollToBottom(ScrollSeconds, checkAlreadyOnBottom: true);
        ServiceLocator.Sound.PlayClip("KeyPress");
        GameBoard.SetLetter(letter);
        Keyboard.SetEnterEnabled(GameBoard.CanSubmitWord);
    }

    private void OnKeyDelete()
    {
        GameBoard.ScrollToBottom(ScrollSeconds, checkAlreadyOnBottom: true);
        ServiceLocator.Sound.PlayClip("KeyPress");
        GameBoard.RemoveLetter();
        Keyboard.SetEnterEnabled(GameBoard.CanSubmitWord);
    }

    private async Task OnKeyEnter()
    {
        if (InputDisabled)
        {
            return;
        }

        // Set before the first await, so that a second Enter is ignored until this guess is
        // through; the finally block reopens input even if the guess fails.
        InputDisabled = true;
        try
        {
            ServiceLocator.Sound.PlayClip("KeyPress");
            await SubmitWord();
        }
        finally
        {
            InputDisabled = false;
        }
    }
}
