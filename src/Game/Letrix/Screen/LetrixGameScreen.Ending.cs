/*
 * Closes a word and leaves the screen. EndIfOver checks whether the active word is solved or out
 * of guesses and passes the outcome to GameOver, which records it and shows the end message. The
 * back button and the escape key share OnBackClicked, which stops the word's timing before going
 * back.
 */
using Studio.Engine;

namespace Studio.Game;

// The end of a word, and the way out.
public sealed partial class LetrixGameScreen
{
    public CanvasGroup EndMessage = null!;
    public TextLabel EndText = null!;

    public override bool OnEscapePressed()
    {
        if (!InputDisabled)
        {
            OnBackClicked().WrapErrors();
        }

        return true;
    }

    private async Task EndIfOver()
    {
        if (_activeWord is { } word && State == ScreenState.Shown && (Letrix.IsComplete(word) || Letrix.GetNumGuessesLeft(word) <= 0))
        {
            await GameOver(Letrix.IsComplete(word));
        }
    }

    private async Task GameOver(bool wordCorrect)
    {
        _updateTimer = false;
        // Typing is blocked before the first await, so that no letter arrives while the result is
        // being recorded.
        Keyboard.SetInputDisabled(true);
        await Letrix.BoardFinished(_activeWord!, wordCorrect, _args!.isProgressionQuest);
        ServiceLocator.Sound.PlayClip(wordCorrect ? "MatchOver" : "MatchOverLost");
        int guesses = Letrix.TryGetBoardWordState(_activeWord, out var state) ? state.Guesses.Count : 0;
        // Up to six guesses have their own text: 4 gives letrix_praise_4, while 7 gives
        // letrix_praise_more. After a loss, the word itself is shown.
        EndText.Text = wordCorrect ? Loc.alize(guesses <= 6 ? $"letrix_praise_{guesses}" : "letrix_praise_more") : _activeWord!.word.ToUpperInvariant();
        PowerupBar.SetActive(false);
        EndMessage.FadeTo(1, 0.3f);
    }

    private async Task OnBackClicked()
    {
        if (_activeWord is { } word)
        {
            if (!Letrix.IsComplete(word) && Letrix.GetNumGuessesLeft(word) > 0)
            {
                int guesses = Letrix.TryGetBoardWordState(word, out var state) ? state.Guesses.Count : 0;
                Stats.Count(StatsAction.letrix_exit, (StatsProp.result, "not_finished"), (StatsProp.attempts, Format(guesses)));
            }

            _updateTimer = false;
            await LetrixBoardExitCommand.Create(word.gameBoardEtid, word.dateOffset).Enqueue();
        }

        await BackAsync(immediate: false, TransitionType.Swipe);
    }
}
