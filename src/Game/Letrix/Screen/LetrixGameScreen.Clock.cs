namespace Studio.Game;

// The time that the player spends on the word; it stands still while the game is in the background.
public sealed partial class LetrixGameScreen
{
    public TextLabel TimerText = null!;

    private readonly Pulse _ticks = new(0.05);
    private bool _updateTimer;
    private int _shownMs;

    /// <summary>This visit has started the word's clock. One that runs since the app was closed counts for nothing.</summary>
    private bool _hasEntered;

    /// <summary>Whatever lets go of the word last, its clock goes on only then. Who leaves has stopped it for good, and may see an advert on the way out.</summary>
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

    /// <summary>The word waits, too, while an advert covers the game.</summary>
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
