namespace Studio.Game;

// Detects a device clock that is temporarily wrong.
public sealed partial class TimeManager
{
    private const string SureDayKey = "SureDay";
    private const string ProvenDayKey = "ProvenDay";
    private const string LeapDayKey = "LeapDay";
    private const string DoubtedDayKey = "DoubtedDay";
    private const string DoubtSecondsKey = "DoubtSeconds";

    /// <summary>After a longer absence, players expect that things have expired, and don't mind if that is delayed.</summary>
    private const int DaysOfAbsence = 7;

    /// <summary>After this many days, somebody would have noticed a wrong clock.</summary>
    private const int DaysOfProof = 30;
    private const double SecondsOfDoubt = 180;
    private const double SecondsBetweenNotes = 10;

    private bool _isInDoubt;

    /// <summary>The last trusted day if the date was in doubt when the game started, otherwise null.</summary>
    private DateTime? _sureTimeAtStart;
    private double _doubtSeconds;
    private double _countedOn;
    private int _sureDay;

    /// <summary>
    /// False during the first minutes after a long absence, if only this device's clock says that it was long: the clock may be wrong. Anything that
    /// expires by date alone must wait until this is true.
    /// </summary>
    public bool IsSure => !_isInDoubt || (!IsBehind && _gameTime.DayIndex() <= _sureDay + DaysOfAbsence);

    /// <summary>
    /// The time to use for things that can't be undone, such as losing a match and its win streak. If the game starts after an absence of more than a
    /// day, this is the last trusted day. Anything that expired later waits until the next start, so nobody loses it while playing.
    /// </summary>
    public DateTime SureTime => _sureTimeAtStart is { } sure && sure < _gameTime ? sure + _timeOffset : GameTime;

    /// <summary>
    /// The time from which paid or won time is counted. This is the current time or, if the clock was set back, the latest proven date. Otherwise the
    /// time would be over as soon as the clock is right again.
    /// </summary>
    public DateTime LatestTime => FindProvenDay() is var day && day > _gameTime.DayIndex() ? DateTime.UnixEpoch.AddDays(day) + _timeOffset : GameTime;

    /// <summary>True if the date is earlier than the last trusted one, so one of them is wrong. Stored times must not be compared with it.</summary>
    public bool IsBehind => _isInDoubt && _gameTime.DayIndex() < _sureDay;

    /// <summary>Checks the date at the start. Only needed if the services run inside the game, since other services have their own clock.</summary>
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

        // Short visits add up while their dates are consistent.
        int doubted = kept.GetInt(DoubtedDayKey);
        _doubtSeconds = day >= doubted && day <= doubted + DaysOfAbsence ? kept.GetInt(DoubtSecondsKey) : 0;
        if (_doubtSeconds == 0)
        {
            kept.SetInt(DoubtedDayKey, day);
            kept.SetInt(DoubtSecondsKey, 0);
        }
    }

    /// <summary>Stores the last trusted day, and how long the current date has been in doubt, for the next start.</summary>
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

    /// <summary>
    /// Stores the latest proven date. After a jump in either direction, the clock may be wrong for longer than a few minutes. Its date is proven if
    /// it follows the last proven one, or after a month.
    /// </summary>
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
