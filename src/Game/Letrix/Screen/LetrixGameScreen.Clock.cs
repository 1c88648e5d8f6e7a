namespace Studio.Game;

// The time that the player spends on the word; it stands still while the game is in the background.
public sealed partial class LetrixGameScreen
{
    private const double TickSeconds = 0.05;

    public TextLabel TimerText = null!;

    private double _lastTick = double.MinValue;
    private bool _updateTimer;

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
            int milliseconds = _updateTimer ? state.GetPlayTimeMs(GameTime.Now) : state.PlayTimeMs;
            TimerText.Text = StringUtils.FormatTimeDigitalTwoParts(TimeSpan.FromMilliseconds(milliseconds));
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
