namespace Studio.Game;

// A device whose clock is wrong for a moment.
public sealed partial class TimeManager
{
    private const string SureDayKey = "SureDay";

    /// <summary>Nobody is surprised by what ends after a longer absence, and waits for it.</summary>
    private const int DaysOfAbsence = 7;

    private const double SecondsOfDoubt = 180;

    private double _sureOn;
    private int _sureDay;

    /// <summary>
    /// False in the first minutes after a long absence, where only this device's clock says that it was long: it may have been set wrong. What
    /// a date alone ends waits until then.
    /// </summary>
    public bool IsSure => GameApp.Current.Clock.RealTime >= _sureOn;

    /// <summary>Other services than the game's own have a clock of their own.</summary>
    private void LookAtDate()
    {
        _sureDay = GameApp.Current.Preferences.GetInt(SureDayKey);
        if (GameApp.Current.HasOwnServices && _sureDay > 0 && _gameTime.DayIndex() > _sureDay + DaysOfAbsence)
        {
            _sureOn = GameApp.Current.Clock.RealTime + SecondsOfDoubt;
        }
    }

    /// <summary>Remembers the last day that was sure, so that a second start within the doubt is in doubt, too.</summary>
    private void NoteDate()
    {
        if (_gameTime.DayIndex() is var day && day != _sureDay && IsSure)
        {
            _sureDay = day;
            GameApp.Current.Preferences.SetInt(SureDayKey, day);
        }
    }
}
