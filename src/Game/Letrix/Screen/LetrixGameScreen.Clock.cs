namespace Studio.Game;

// The time that the player spends on the word; it stands still while the game is in the background.
public sealed partial class LetrixGameScreen
{
    private const double TickSeconds = 0.05;

    public TextLabel TimerText = null!;

    private double _lastTick = double.MinValue;
    private bool _updateTimer;
    private int _shownMs;

    protected override void Update()
    {
        if (_args is null)
        {
            return;
        }

        KeepTyping();
        double now = App.Clock.RealTime;
        if (now - _lastTick > TickSeconds && WordState is { } state)
        {
            _lastTick = now;

            // Offered another guess, the player sees the clock stand still, though the word isn't over.
            if (_updateTimer || !state.IsTiming)
            {
                _shownMs = state.GetPlayTimeMs(GameTime.Now);
            }

            TimerText.Text = StringUtils.FormatTimeDigitalTwoParts(TimeSpan.FromMilliseconds(_shownMs));
        }
    }

    protected override void OnAppPause(bool paused)
    {
        if (paused)
        {
            StopTiming();
        }
        else if (_updateTimer)
        {
            LetrixBoardEnterCommand.Create(_activeWord.gameBoardEtid, _activeWord.dateOffset).Enqueue().WrapErrors();
        }
    }

    protected override void OnAppQuit() => StopTiming();

    private void StopTiming()
    {
        if (_updateTimer)
        {
            LetrixBoardExitCommand.Create(_activeWord.gameBoardEtid, _activeWord.dateOffset).Enqueue().WrapErrors();
        }
    }
}
