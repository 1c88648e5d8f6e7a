using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

// Opening a board, with what was done on it before.
public sealed partial class LetrixGameScreen
{
    private static readonly Logger _log = Logger.For<LetrixGameScreen>();

    public ResourceWidget CoinWidget = null!;
    public TextLabel TimerText = null!;
    public LetrixGameBoard GameBoard = null!;
    public List<LetrixGameKeyboard> Keyboards = [];

    private readonly Dictionary<string, LetrixLetterState> _keyboardLetterStates = [];
    private Args? _args;
    private LetrixGameBoardComponent _gameBoardComp = new();
    private LetrixActiveBoardWord? _activeWord;
    private bool _updateTimer;

    /// <summary>A guess or a power-up is under way.</summary>
    public bool InputDisabled { get; private set; }

    private static LetrixManager Letrix => ServiceLocator.LetrixManager;

    private string Locale => Letrix.GetWordLocale(_args?.gameBoardEtid ?? 0);

    private LetrixGameKeyboard Keyboard => Keyboards.Find(keyboard => keyboard.Locale == Locale) ?? Keyboards[0];

    public override async Task Setup(object? args)
    {
        await base.Setup(args);
        _args = args as Args;
        _activeWord = null;
        _keyboardLetterStates.Clear();
        if (_args is not { gameBoardEtid: not 0 and var etid } || ET.Get(etid)?.Components?.LetrixGameBoard is not { } board)
        {
            _log.Error("No game board etid");
            return;
        }

        _gameBoardComp = board;
        if (board.Random is not null && Letrix.IsFinished(etid))
        {
            await Letrix.RestartBoard(etid, 0);
        }

        _activeWord = await Letrix.GetActiveWord(etid);
        if (_activeWord is not { IsValid: true })
        {
            _log.Error("Todays word is not valid!");
        }
    }

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        InputDisabled = false;
        OnDisplayed().WrapErrors();
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        OnPostDisplayed().WrapErrors();
    }

    public override void OnHidding(bool back)
    {
        base.OnHidding(back);
        _updateTimer = false;
        App.Input.SetFocus(null);
    }

    protected override void Update()
    {
        if (_activeWord is not null && Letrix.TryGetBoardWordState(_activeWord, out var state))
        {
            int milliseconds = _updateTimer ? state.GetPlayTimeMs(GameTime.Now) : state.PlayTimeMs;
            TimerText.Text = StringUtils.FormatTimeDigitalTwoParts(TimeSpan.FromMilliseconds(milliseconds));
        }
    }

    /// <summary>Time counts only while the player looks at the word.</summary>
    protected override void OnAppPause(bool paused)
    {
        if (_updateTimer && _activeWord is { } word)
        {
            (paused
                ? LetrixBoardExitCommand.Create(word.gameBoardEtid, word.dateOffset)
                : LetrixBoardEnterCommand.Create(word.gameBoardEtid, word.dateOffset)).Enqueue().WrapErrors();
        }
    }

    protected override void OnAppQuit() => OnAppPause(true);

    /// <summary>Puts everything as the player left it.</summary>
    private async Task OnDisplayed()
    {
        CoinWidget.Init(KnownETs.Coins);
        Keyboards.ForEach(keyboard => keyboard.SceneObject.SetActive(keyboard == Keyboard));
        Keyboard.Init(OnKeyLetter, OnKeyDelete, OnKeyEnter);
        Keyboard.SetInputDisabled(false);
        Keyboard.ResetLetterStates();
        Keyboard.SetEnterEnabled(false);
        RefreshPowerupBar();
        EndMessage.KillTweens();
        EndMessage.Alpha = 0;
        if (_activeWord is not { } word)
        {
            return;
        }

        GameBoard.Setup(_gameBoardComp, word);
        if (!Letrix.TryGetBoardWordState(word, out var state))
        {
            return;
        }

        for (int i = 0; i < _gameBoardComp.Guesses + state.ExtraGuesses; i++)
        {
            if (i >= _gameBoardComp.Guesses)
            {
                GameBoard.AddExtraGuess(animateIn: false);
            }

            if (i < state.Guesses.Count)
            {
                var states = Letrix.GetLetterStates(state.Guesses[i], word.word);
                bool isCorrect = state.Guesses[i] == word.word;
                await GameBoard.SetWord(state.Guesses[i], states, isCorrect, _gameBoardComp.Rules.MustReuseLetters, animate: false);
                UpdateKeyboardLetterStates(state.Guesses[i], states);
            }
            else
            {
                foreach (var shown in state.ShownLetters.Where(shown => shown.GuessIndex == i))
                {
                    await GameBoard.SetLetterLocked(shown.LetterIndex, animate: false);
                    UpdateKeyboardLetterStates(word.word[shown.LetterIndex].ToString(), [LetrixLetterState.Correct]);
                }
            }
        }

        foreach (var (letter, known) in state.PowerUpLetterStates)
        {
            UpdateKeyboardLetterStates(letter, [(LetrixLetterState)known]);
        }
    }

    private async Task OnPostDisplayed()
    {
        if (_activeWord is not { } word)
        {
            return;
        }

        App.Input.SetFocus(this);
        await GameBoard.DoIntroAnimation(0.1f);
        await LetrixBoardEnterCommand.Create(word.gameBoardEtid, word.dateOffset).Enqueue();
        _updateTimer = State == ScreenState.Shown;
        await EndIfOver();
    }

    /// <summary>Keeps the best that is known about each letter, and colours the keys by it.</summary>
    private void UpdateKeyboardLetterStates(string word, List<LetrixLetterState> states)
    {
        for (int i = 0; i < states.Count; i++)
        {
            string letter = word[i].ToString();
            if (!_keyboardLetterStates.TryGetValue(letter, out var known) || known < states[i])
            {
                _keyboardLetterStates[letter] = states[i];
            }
        }

        Keyboard.UpdateLetterStates(_keyboardLetterStates);
    }

    private static string Format(int amount) => amount.ToString("N0", CultureInfo.CurrentCulture);
}
