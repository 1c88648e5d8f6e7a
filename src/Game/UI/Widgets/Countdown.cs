using Studio.Engine;

namespace Studio.Game;

/// <summary>A text that counts down to a moment of the game's time. It is drawn anew only when it reads differently.</summary>
public sealed class Countdown : Component
{
    private DateTime? _end;
    private Action? _ended;
    private string? _key;
    private LocalizationSheet _sheet;
    private double _next;

    /// <summary>Counts on a label, and calls back once when the time is over. Begun again, it forgets the earlier end.</summary>
    /// <remarks>It never calls back at once, not even when the time has passed already: who draws a list would be made to draw it anew within.</remarks>
    /// <param name="label">Where it counts; nothing happens without one.</param>
    /// <param name="end">The moment in the game's time.</param>
    /// <param name="ended">Called once.</param>
    /// <param name="key">A text around the {time}; none shows the bare time.</param>
    /// <param name="sheet">Where that text stands.</param>
    public static void Begin(Label? label, DateTime end, Action? ended = null, string? key = null, LocalizationSheet sheet = LocalizationSheet.General)
    {
        if (label.Exists())
        {
            var countdown = label.SceneObject.GetOrAddComponent<Countdown>();
            (countdown._end, countdown._ended, countdown._key, countdown._sheet, countdown._next) = (end, ended, key, sheet, 0);
            if (end > GameTime.Now)
            {
                countdown.Show(label);
            }
        }
    }

    protected override void Update()
    {
        if (_end is not null && App.Clock.RealTime >= _next && GetComponent<Label>() is { } label)
        {
            Show(label);
        }
    }

    private void Show(Label label)
    {
        var left = _end!.Value - GameTime.Now;
        if (left > TimeSpan.Zero)
        {
            // The last second is not over before it is.
            double seconds = Math.Ceiling(left.TotalSeconds);
            string time = StringUtils.FormatTime(TimeSpan.FromSeconds(seconds), 2);
            label.Text = _key is null ? time : Loc.alize(_sheet, _key, "time", time);
            _next = App.Clock.RealTime + left.TotalSeconds - seconds + 1;
            return;
        }

        _end = null;
        _ended?.Invoke();
    }
}
