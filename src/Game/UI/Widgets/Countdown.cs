using Studio.Engine;

namespace Studio.Game;

/// <summary>A text that counts down to a moment in game time. It is only redrawn when its text changes.</summary>
public sealed class Countdown : Component
{
    private DateTime? _end;
    private Action? _ended;
    private string? _key;
    private LocalizationSheet _sheet;
    private double _next;

    /// <summary>Starts a countdown on a label. A second call on the same label replaces the first one, including its callback.</summary>
    /// <remarks>
    /// The callback is never called synchronously, even if the end has already passed. Otherwise, code that refreshes a list at the end of a
    /// countdown would call itself while drawing the list.
    /// </remarks>
    /// <param name="label">The label that shows the countdown. If it is null or destroyed, nothing happens.</param>
    /// <param name="end">The end in game time.</param>
    /// <param name="ended">Called once, when the countdown is over.</param>
    /// <param name="key">The key of a text that contains {time}. Without a key, only the time is shown.</param>
    /// <param name="sheet">The sheet of that text.</param>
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
            // Rounded up, so that 0 isn't shown before the time is over.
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
