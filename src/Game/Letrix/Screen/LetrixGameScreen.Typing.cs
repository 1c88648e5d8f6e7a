using Studio.Engine;

namespace Studio.Game;

// Letters, guesses and what comes of them. The computer's own keyboard types, too.
public sealed partial class LetrixGameScreen : IFocusable
{
    private const float ScrollSeconds = 0.35f;

    public CanvasGroup InvalidWordMessage = null!;
    public CanvasGroup InvalidReuseMessage = null!;

    private bool CanType => _activeWord is not null && State == ScreenState.Shown && Keyboard.SceneObject.GetComponent<CanvasGroup>()?.IsInteractable != false;

    void IFocusable.OnFocus()
    {
    }

    void IFocusable.OnBlur()
    {
    }

    void IFocusable.OnText(string text)
    {
        foreach (string letter in text.ToLowerInvariant().Select(character => character.ToString()).Where(Keyboard.AllLetters.Contains))
        {
            OnKeyLetter(letter);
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
                OnKeyEnter();
                return true;
            default:
                return false;
        }
    }

    private void OnKeyLetter(string letter) => Type(() => GameBoard.SetLetter(letter));

    private void OnKeyDelete() => Type(GameBoard.RemoveLetter);

    private void Type(Action change)
    {
        if (CanType)
        {
            App.Input.SetFocus(this);
            GameBoard.ScrollToBottom(ScrollSeconds, checkAlreadyOnBottom: true);
            ServiceLocator.Sound.PlayClip("KeyPress");
            change();
            Keyboard.SetEnterEnabled(GameBoard.CanSubmitWord);
        }
    }

    private void OnKeyEnter()
    {
        if (CanType)
        {
            ServiceLocator.Sound.PlayClip("KeyPress");
            Alone(SubmitWord).WrapErrors();
        }
    }

    /// <summary>Runs a guess or a power-up, unless another one runs.</summary>
    private async Task Alone(Func<Task> step)
    {
        if (InputDisabled)
        {
            return;
        }

        InputDisabled = true;
        try
        {
            await step();
        }
        finally
        {
            InputDisabled = false;
        }
    }

    private async Task SubmitWord()
    {
        if (GameBoard.CanSubmitWord && GameBoard.GetWord() is { Length: > 0 } typed && _activeWord is { } word)
        {
            GameBoard.ScrollToBottom(ScrollSeconds, checkAlreadyOnBottom: true);
            var result = await Letrix.SubmitWord(word.gameBoardEtid, typed, word);
            switch (result.state)
            {
                case LetrixSubmitWordResult.State.InvalidWord:
                    await Refuse(InvalidWordMessage);
                    break;
                case LetrixSubmitWordResult.State.InvalidReuseLetter:
                    await Refuse(InvalidReuseMessage);
                    break;
                case LetrixSubmitWordResult.State.ValidGuess or LetrixSubmitWordResult.State.CorrectWord:
                    UpdateKeyboardLetterStates(result.word, result.letterStates);
                    bool isCorrect = result.state == LetrixSubmitWordResult.State.CorrectWord;
                    await GameBoard.SetWord(result.word, result.letterStates, isCorrect, _gameBoardComp.Rules.MustReuseLetters, animate: true);
                    await EndIfOver();
                    break;
            }
        }

        Keyboard.SetEnterEnabled(GameBoard.CanSubmitWord);
    }

    private async Task Refuse(CanvasGroup message)
    {
        message.KillTweens();
        message.Alpha = 1;
        await GameBoard.PlayInvalidWordAnimation();
        message.FadeTo(0, 0.5f).Delay(1);
    }
}
