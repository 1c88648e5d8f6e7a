namespace Studio.Game;

// Measures the time spent on the word. It doesn't run while the game is in the background.
public sealed partial class LetrixGameScreen
{
    public TextLabel TimerText = null!;

    private readonly Pulse _ticks = new(0.05);
    private bool _updateTimer;
    private int _shownMs;

    /// <summary>True if this visit has started the word's timer. Time that has passed since the app was closed doesn't count.</summary>
    private bool _hasEntered;

    /// <summary>The timer resumes only when none of these applies any more. Leaving stops it for good, even if an advert follows.</summary>
    private bool IsHeld => _isLeaving || App.IsPaused || AdvertBreak.Current.IsOn || PurchaseGuessPopup.IsOpen;

    protected override void Update()
    {
        if (_args is null)
        {
            return;
        }

        KeepTyping();
        if (WordState is { } state && _ticks.Beats())
        {
            if (_updateTimer || !state.IsTiming)
            {
                _shownMs = state.GetPlayTimeMs(GameTime.Now);
            }

            TimerText.Text = StringUtils.FormatTimeDigitalTwoParts(TimeSpan.FromMilliseconds(_shownMs));
        }
    }

    /// <summary>The timer also pauses while an advert covers the game.</summary>
    protected override void OnEnable() => AdvertBreak.Subscribe(OnAppPause);

    protected override void OnAppPause(bool paused)
    {
        if (_hasEntered && !_isLeaving)
        {
            (IsHeld ? StopTiming() : StartTiming()).WrapErrors();
        }
    }

    protected override void OnAppQuit() => StopTiming().WrapErrors();

    private Task StartTiming()
    {
        _hasEntered = true;
        return LetrixBoardEnterCommand.Create(_activeWord.gameBoardEtid, _activeWord.dateOffset).Enqueue();
    }

    private Task StopTiming() => _hasEntered
        ? LetrixBoardExitCommand.Create(_activeWord.gameBoardEtid, _activeWord.dateOffset).Enqueue()
        : Task.CompletedTask;
}
