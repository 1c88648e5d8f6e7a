/*
 * Runs the screen of one word from opening to leaving. Setup picks the board and its active word,
 * OnShowing starts OnDisplayed to draw the saved progress, and OnShown starts OnPostDisplayed,
 * which waits for that drawing before it shows dialogs, the intro and the timer or the ending. The
 * word's progress lives in the LetrixManager and is looked up again on each use, while the screen
 * holds the active word, the letter states of the keyboard and a few flags. Leaving goes through
 * DoBackButtonAsync.
 */
namespace Studio.Game;

public sealed partial class LetrixGameScreen
{
    private static readonly Logger _log = Logger.For<LetrixGameScreen>();

    public ResourceWidget CoinWidget = null!;
    public LetrixGameBoard GameBoard = null!;

    /// <summary>The keyboards of all languages with a word list.</summary>
    public List<LetrixGameKeyboard> Keyboards = [];
    public LetrixPurchaseGuessPopup PurchaseGuessPopup = null!;
    public LetrixCelebrationOverlay CelebrationOverlay = null!;

    /// <summary>
    /// Holds what is known of each letter. Setup empties it, and OnDisplayed fills it again from
    /// guesses, shown letters and power-ups.
    /// </summary>
    private readonly Dictionary<string, LetrixLetterState> _keyboardLetterStates = [];
    /// <summary>Whether the word was already finished when the screen opened.</summary>
    private Task<bool> _displayed = Task.FromResult(false);
    private Args? _args;
    private LetrixGameBoardComponent _gameBoardComp = new();
    private LetrixActiveBoardWord _activeWord = new();
    private bool _isLeaving;

    /// <summary>True while a guess or a power-up is being processed.</summary>
    public bool InputDisabled { get; private set; }

    private static LetrixManager Letrix => ServiceLocator.LetrixManager;

    /// <summary>A word keeps its own language, even if the player has changed theirs meanwhile.</summary>
    private LetrixGameKeyboard Keyboard =>
        Keyboards.Find(keyboard => keyboard.Locale == Letrix.GetWordLocale(_activeWord.gameBoardEtid)) ?? Keyboards[0];

    /// <summary>
    /// A board without rules counts as one that does not demand reuse.
    /// </summary>
    private bool MustReuseLetters => _gameBoardComp.Rules?.MustReuseLetters == true;

    /// <summary>
    /// A word is over when it is found or when no guess is left, so a lost word is over without
    /// being complete.
    /// </summary>
    private bool IsOver => Letrix.IsComplete(_activeWord) || Letrix.GetNumGuessesLeft(_activeWord) <= 0;

    private bool IsQuest => _args?.isProgressionQuest == true;

    /// <summary>
    /// Null when nothing is saved for the word yet; callers must handle that apart from an
    /// unfinished word.
    /// </summary>
    private LetrixBoardWordState? WordState => Letrix.TryGetBoardWordState(_activeWord, out var state) ? state : null;

    public override async Task Setup(object? args)
    {
        await base.Setup(args);
        _args = args as Args;
        // Arguments of another type and a board of 0 both end here, before the board and the word
        // are replaced.
        if (_args is not { gameBoardEtid: not 0 and var board })
        {
            _log.Error("No game board etid");
            return;
        }

        _gameBoardComp = ET.Get(board)!.Components.LetrixGameBoard;
        // Only a board with Random starts over, and only once finished; an unfinished word is
        // continued.
        if (_gameBoardComp.Random is not null && Letrix.IsFinished(board))
        {
            await Letrix.RestartBoard(board, 0);
        }

        // Without an active word an empty one takes its place. The screen still opens, but the
        // later steps check IsValid and start neither typing nor the timer.
        _activeWord = await Letrix.GetActiveWord(board) ?? new();
        if (!_activeWord.IsValid)
        {
            _log.Error("Todays word is not valid!");
        }

        _keyboardLetterStates.Clear();
    }

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        SuppressBanner();
        _isLeaving = _hasOfferedStreak = false;
        // The task is kept because this method cannot await it; OnPostDisplayed needs its end and
        // its result.
        _displayed = OnDisplayed();
        _displayed.WrapErrors();
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        OnPostDisplayed().WrapErrors();
    }

    public override void OnHidding(bool back)
    {
        base.OnHidding(back);
        _updateTimer = _hasEntered = false;
        StopTyping();
    }

    public override bool OnEscapePressed()
    {
        // Escape is swallowed while a guess or power-up is processed. The popup is the exception:
        // it can be open during that time and must still be closable.
        if (InputDisabled && !PurchaseGuessPopup.IsOpen)
        {
            return true;
        }

        if (PurchaseGuessPopup.IsOpen)
        {
            PurchaseGuessPopup.OnEscapePressed();
        }
        else
        {
            OnBackClicked().WrapErrors();
        }

        return true;
    }

    /// <summary>Shows the player's progress on the board and the keyboard.</summary>
    /// <returns>Whether the word is finished.</returns>
    private async Task<bool> OnDisplayed()
    {
        InputDisabled = _hasEntered = false;
        _shownMs = WordState?.PlayTimeMs ?? 0;
        PurchaseGuessPopup.Hide();
        CelebrationOverlay.Clear();
        InvalidWordMessage.Alpha = InvalidReuseMessage.Alpha = NoHintMessage.Alpha = 0;
        CoinWidget.Init(KnownETs.Gems);
        var shown = Keyboard;
        // Exactly the keyboard of the word's language stays visible, and only that one gets the
        // callbacks below.
        Keyboards.ForEach(keyboard => keyboard.SceneObject.SetActive(keyboard == shown));
        shown.Init(OnKeyLetter, OnKeyDelete, () => OnKeyEnter().WrapErrors());
        shown.SetInputDisabled(false);
        shown.ResetLetterStates();
        GameBoard.Setup(_gameBoardComp, _activeWord);
        RefreshPowerupBar();
        if (WordState is { } state)
        {
            await ShowGuesses(state);
            foreach (var (letter, found) in state.PowerUpLetterStates)
            {
                RaiseLetterState(letter, (LetrixLetterState)found);
            }

            shown.UpdateLetterStates(_keyboardLetterStates);
        }

        shown.SetEnterEnabled(GameBoard.CanSubmitWord);
        bool isOver = IsOver;
        // Somebody who has guessed before and has no streak offer can type at once, without
        // waiting for the intro. Otherwise OnPostDisplayed starts the typing after its dialogs.
        if (Letrix.HasGuessed && !IsStreakOffered)
        {
            StartTypingIfDue();
        }

        return isOver;
    }

    private void StartTypingIfDue()
    {
        if (_activeWord.IsValid && !IsOver)
        {
            StartTyping();
        }
    }

    private async Task ShowGuesses(LetrixBoardWordState state)
    {
        bool isComplete = Letrix.IsComplete(state);
        // Runs over all rows, not just the used ones. With 6 guesses and 1 extra, i goes from 0 to
        // 6, and row 6 is added to the board before it is filled.
        for (int i = 0; i < _gameBoardComp.Guesses + state.ExtraGuesses; i++)
        {
            if (i >= _gameBoardComp.Guesses)
            {
                GameBoard.AddExtraGuess(animateIn: false);
            }

            if (i < state.Guesses.Count)
            {
                string guess = state.Guesses[i];
                var found = Letrix.GetLetterStates(guess, _activeWord.word);
                // Only the last guess of a found word is marked as the solution.
                await GameBoard.SetWord(guess, found, isComplete && i == state.Guesses.Count - 1, MustReuseLetters, animate: false);
                RaiseLetterStates(guess, found);
                continue;
            }

            // Reached only for rows without a guess. After 2 guesses, a letter shown with
            // GuessIndex 2 is locked into the third row, while letters shown for earlier rows are
            // already covered by their guesses.
            foreach (var letter in state.ShownLetters.Where(letter => letter.GuessIndex == i))
            {
                await GameBoard.SetLetterLocked(letter.LetterIndex, animate: false);
                RaiseLetterState(_activeWord.word[letter.LetterIndex].ToString(), LetrixLetterState.Correct);
            }
        }
    }

    /// <summary>Starts the game, or shows the ending of a finished word.</summary>
    private async Task OnPostDisplayed()
    {
        bool wasOver = await _displayed;
        // Dialogs are shown before the player can type, so that they don't interrupt the first word.
        if (_activeWord.IsValid && !Letrix.HasGuessed)
        {
            await WhileHere(LetrixTutorialDialog.Display());
        }

        if (_activeWord.IsValid)
        {
            await OfferStreak();
        }

        // Does no harm if OnDisplayed has already started the typing, as it only sets the flag
        // again.
        StartTypingIfDue();
        await WhileHere(GameBoard.DoIntroAnimation(0.1f));
        if (!_activeWord.IsValid)
        {
            return;
        }

        if (WordState is { Finished: false })
        {
            // The word's timer may still be running from before the app was closed, even if its last guess was made just before.
            await WhileHere(StartTiming());
        }

        // Uses the answer from the drawing, not a new one, so that a word finished since then does
        // not get its ending twice.
        if (wasOver)
        {
            await GameOver(wordCorrect: Letrix.IsComplete(_activeWord));
        }
        else
        {
            // A quick guess may have finished the word meanwhile, which handles the end of the game itself.
            _updateTimer = !IsOver;
        }
    }

    private Task OnHelpClicked() => LetrixTutorialDialog.Display();

    /// <summary>A player who has found the word is about to get the reward, and then returns automatically.</summary>
    private Task OnBackClicked()
    {
        if (InputDisabled && Letrix.IsComplete(_activeWord))
        {
            App.Clock.Hurry();
            return Task.CompletedTask;
        }

        return DoBackButtonAsync(complete: false);
    }

    private async Task DoBackButtonAsync(bool complete)
    {
        // Only the first call leaves; the flag is reset when the screen is shown again.
        if (_isLeaving)
        {
            return;
        }

        _isLeaving = true;
        // The parameter only decides whether an unfinished exit is counted. The advert below
        // depends on the word itself, so it may also follow a lost word.
        if (!complete)
        {
            CountExit("not_finished");
        }

        await WhileHere(StopTiming());
        if (!Letrix.IsComplete(_activeWord))
        {
            await InterstitialPlanner.TryDisplay(InterstitialPlanner.GetMatchPrompt("letrix"));
        }

        await BackAsync(immediate: false, TransitionType.Swipe);
    }

    /// <summary>
    /// Attempts are 0 when the word has no saved progress.
    /// </summary>
    private void CountExit(string result) => Stats.Count(
        StatsAction.letrix_exit,
        (StatsProp.result, result),
        (StatsProp.attempts, (WordState?.Guesses.Count ?? 0).ToString(System.Globalization.CultureInfo.InvariantCulture)));
}
