namespace Studio.Game;

// A device whose clock is wrong for a moment.
public sealed partial class TimeManager
{
    private const string SureDayKey = "SureDay";
    private const string ProvenDayKey = "ProvenDay";
    private const string LeapDayKey = "LeapDay";
    private const string DoubtedDayKey = "DoubtedDay";
    private const string DoubtSecondsKey = "DoubtSeconds";

    /// <summary>Nobody is surprised by what ends after a longer absence, and waits for it.</summary>
    private const int DaysOfAbsence = 7;

    /// <summary>By then somebody would have noticed that the clock is wrong.</summary>
    private const int DaysOfProof = 30;
    private const double SecondsOfDoubt = 180;
    private const double SecondsBetweenNotes = 10;

    private bool _isInDoubt;

    /// <summary>The last day that was sure when the game started in doubt; null when it didn't.</summary>
    private DateTime? _sureTimeAtStart;
    private double _doubtSeconds;
    private double _countedOn;
    private int _sureDay;

    /// <summary>
    /// False in the first minutes after a long absence, where only this device's clock says that it was long: it may have been set wrong. What
    /// a date alone ends waits until then.
    /// </summary>
    public bool IsSure => !_isInDoubt || (!IsBehind && _gameTime.DayIndex() <= _sureDay + DaysOfAbsence);

    /// <summary>
    /// What can't be taken back, as a match that is lost with the streak that hangs on it, ends when it was due by then. After an absence of more
    /// than a day that is the last day that was sure at the start: the rest waits for the next visit, and nobody loses it while he plays.
    /// </summary>
    public DateTime SureTime => _sureTimeAtStart is { } sure && sure < _gameTime ? sure + _timeOffset : GameTime;

    /// <summary>
    /// From here runs time that the player has paid for or won: the date, or, with a clock that was set back, the latest one that was proven. It would else be
    /// over as soon as the clock is right again.
    /// </summary>
    public DateTime LatestTime => FindProvenDay() is var day && day > _gameTime.DayIndex() ? DateTime.UnixEpoch.AddDays(day) + _timeOffset : GameTime;

    /// <summary>The date lies before the last one that was sure: either is wrong. No time that is stored may be measured by it.</summary>
    public bool IsBehind => _isInDoubt && _gameTime.DayIndex() < _sureDay;

    /// <summary>Other services than the game's own have a clock of their own.</summary>
    private void LookAtDate()
    {
        var kept = GameApp.Current.Preferences;
        int day = _gameTime.DayIndex();
        _sureDay = kept.GetInt(SureDayKey);
        _countedOn = GameApp.Current.Clock.RealTime;
        _isInDoubt = GameApp.Current.HasOwnServices && _sureDay > 0 && (day < _sureDay || day > _sureDay + 1);
        _sureTimeAtStart = _isInDoubt ? DateTime.UnixEpoch.AddDays(_sureDay) : null;
        if (!_isInDoubt)
        {
            kept.SetInt(DoubtSecondsKey, 0);
            return;
        }

        // Short visits add up, as long as their dates fit each other.
        int doubted = kept.GetInt(DoubtedDayKey);
        _doubtSeconds = day >= doubted && day <= doubted + DaysOfAbsence ? kept.GetInt(DoubtSecondsKey) : 0;
        if (_doubtSeconds == 0)
        {
            kept.SetInt(DoubtedDayKey, day);
            kept.SetInt(DoubtSecondsKey, 0);
        }
    }

    /// <summary>Remembers the last day that was sure, and how long another one has been in doubt, for the next start.</summary>
    private void NoteDate()
    {
        var kept = GameApp.Current.Preferences;
        if (_isInDoubt)
        {
            double now = GameApp.Current.Clock.RealTime;
            _doubtSeconds += now - _countedOn;
            _countedOn = now;
            _isInDoubt = _doubtSeconds < SecondsOfDoubt;
            if (!_isInDoubt || _doubtSeconds >= kept.GetInt(DoubtSecondsKey) + SecondsBetweenNotes)
            {
                kept.SetInt(DoubtSecondsKey, _isInDoubt ? (int)_doubtSeconds : 0);
            }
        }

        if (!_isInDoubt && _gameTime.DayIndex() is var day && day != _sureDay)
        {
            NoteProvenDay(day);
            _sureDay = day;
            kept.SetInt(SureDayKey, day);
        }
    }

    /// <summary>A clock that leaps, ahead or back, may be wrong for longer than minutes. Its date is proven when it goes on from the last proven one, or has held for a month.</summary>
    private void NoteProvenDay(int day)
    {
        var kept = GameApp.Current.Preferences;
        int proven = FindProvenDay();
        int leap = kept.GetInt(LeapDayKey);
        bool isProven = proven == 0 || (day >= proven && day <= proven + DaysOfAbsence) || (leap > 0 && day >= leap + DaysOfProof);
        kept.SetInt(ProvenDayKey, isProven ? day : proven);
        kept.SetInt(LeapDayKey, isProven ? 0 : leap > 0 ? Math.Min(leap, day) : day);
    }

    private int FindProvenDay() => GameApp.Current.Preferences.GetInt(ProvenDayKey) is > 0 and var day ? day : _sureDay;
}
