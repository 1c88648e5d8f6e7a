/*
 * Takes a guess from the board to its coloured result. SubmitWord waits for the board to scroll
 * down, has the word judged and branches on the result: rejected words get a buzzer and a fading
 * message, accepted ones are revealed tile by tile. During the reveal the board is given
 * ColourKey, which records each letter's state in _keyboardLetterStates and passes it to the
 * keyboard. The last guess or a correct word leads on to GameOver.
 */
using Studio.Engine;

namespace Studio.Game;

// Submits a full row and shows the result.
public sealed partial class LetrixGameScreen
{
    private const float MessageFadeSeconds = 0.5f;

    public CanvasGroup InvalidWordMessage = null!;
    public CanvasGroup InvalidReuseMessage = null!;
    public CanvasGroup NoHintMessage = null!;

    private async Task SubmitWord()
    {
        GameBoard.ScrollToBottom(ScrollSeconds, checkAlreadyOnBottom: true);
        while (GameBoard.ScrollingToBottom)
        {
            await WhileHere(App.Waits.NextFrame());
        }

        // Checked after the scrolling because the row may have changed in the frames spent
        // waiting.
        if (!GameBoard.CanSubmitWord || GameBoard.GetWord() is not { Length: > 0 } word)
        {
            return;
        }

        var result = await WhileHere(Letrix.SubmitWord(_activeWord.gameBoardEtid, word, _activeWord));
        switch (result.state)
        {
            case LetrixSubmitWordResult.State.InvalidWord:
                await HandleInvalid(InvalidWordMessage);
                break;
            case LetrixSubmitWordResult.State.InvalidReuseLetter:
                await HandleInvalid(InvalidReuseMessage);
                break;
            case LetrixSubmitWordResult.State.ValidGuess:
                await HandleValidWord(result, isCorrect: false);
                break;
            case LetrixSubmitWordResult.State.CorrectWord:
                await HandleValidWord(result, isCorrect: true);
                break;
            default:
                _log.Info("HandleErrorWord");
                break;
        }

        // Reached after every result, once its animation is over. It also undoes the disabling in
        // HandleValidWord if the row can be submitted.
        Keyboard.SetEnterEnabled(GameBoard.CanSubmitWord);
    }

    /// <summary>The rejected letters stay, so that the player can correct them.</summary>
    private async Task HandleInvalid(CanvasGroup message)
    {
        ServiceLocator.Sound.PlayClip("Buzzer");
        ShowMessage(message);
        await WhileHere(GameBoard.PlayInvalidWordAnimation());
    }

    private static void ShowMessage(CanvasGroup message)
    {
        // A fade left over from an earlier message would otherwise keep lowering the alpha. The
        // message stays for 1.5 seconds and is gone after 2.
        message.KillTweens();
        message.Alpha = 1;
        message.FadeTo(0, MessageFadeSeconds).Delay(1.5f);
    }

    private async Task HandleValidWord(LetrixSubmitWordResult result, bool isCorrect)
    {
        if (isCorrect)
        {
            ServiceLocator.Haptics.PlayExpression(HapticsExpression.ImpactMedium);
        }

        // Disabled before the reveal, so that Enter can't submit again while the tiles animate.
        Keyboard.SetEnterEnabled(false);
        await WhileHere(GameBoard.SetWord(result.word, result.letterStates, isCorrect, MustReuseLetters, animate: true, ColourKey));
        if (isCorrect || Letrix.GetNumGuessesLeft(_activeWord) <= 0)
        {
            await GameOver(isCorrect);
        }
    }

    /// <summary>A key is coloured together with its tile, so that the keyboard doesn't reveal the result early.</summary>
    private void ColourKey(string letter, LetrixLetterState state)
    {
        RaiseLetterState(letter, state);
        Keyboard.UpdateLetterStates(_keyboardLetterStates);
    }

    /// <summary>The state of a letter only ever improves.</summary>
    private void RaiseLetterState(string letter, LetrixLetterState state)
    {
        // Relies on the enum's values being ordered from least to most informative. A letter
        // without an entry takes any state; after that, only a higher one replaces it, so a
        // repeated letter keeps its best result.
        if (!_keyboardLetterStates.TryGetValue(letter, out var known) || state > known)
        {
            _keyboardLetterStates[letter] = state;
        }
    }

    /// <summary>
    /// The states belong to the letters by position, so the word must be at least as long as the
    /// list.
    /// </summary>
    private void RaiseLetterStates(string word, List<LetrixLetterState> states)
    {
        for (int i = 0; i < states.Count; i++)
        {
            RaiseLetterState(word[i].ToString(), states[i]);
        }
    }
}
