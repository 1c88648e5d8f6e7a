using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Covers the whole screen while the game is built behind it. During a long frame, whatever is an <see cref="IMovesAlone"/> on it keeps moving, so
/// that the player sees that the game hasn't stopped.
/// </summary>
public sealed class Curtain : Component
{
    /// <summary>Below this opacity, it no longer hides what is still being built.</summary>
    private const float LeastAlpha = 0.9f;

    /// <summary>The interval of extra pictures during a long frame. They take no more than a quarter of the time.</summary>
    private const double SecondsBetween = 1 / 30.0;
    private const double Share = 4;

    /// <summary>After a longer time without a picture, animations continue where they were.</summary>
    private const double LongestStep = 0.2;

    /// <summary>The time up to which the independent animations have been advanced.</summary>
    private double _movedUntil;

    /// <summary>When the next extra picture is due. Never before a whole frame was shown, or while something is above the curtain.</summary>
    private double _next = double.MaxValue;

    /// <summary>True if something else on the curtain has changed since the last picture.</summary>
    private bool _hasChanged;
    private bool _isMoving;

    /// <summary>A whole frame was shown, so no extra picture is needed for a while.</summary>
    internal void Rest(SceneRenderer renderer)
    {
        _next = renderer.IsTopmost(SceneObject) ? MachineTime.Seconds + SecondsBetween : double.MaxValue;
        _hasChanged = false;
    }

    internal void Note(SceneObject? node) => _hasChanged |= !_isMoving && node?.IsWithin(SceneObject) == true;

    /// <summary>Returns the time since the independent animations were last advanced.</summary>
    internal float TakeStep()
    {
        double now = MachineTime.Seconds;
        double step = Math.Min(now - _movedUntil, LongestStep);
        _movedUntil = now;
        return (float)step;
    }

    /// <summary>Called frequently during long work. Most calls do nothing.</summary>
    /// <param name="drawn">The object that is about to be drawn, if any. The curtain itself can't be drawn recursively.</param>
    internal void MoveOn(SceneObject? drawn = null)
    {
        double now = MachineTime.Seconds;
        if (now < _next || _isMoving || App.IsPaused || !ReferenceEquals(SynchronizationContext.Current, App.Context)
            || SceneObject.Group is { Alpha: < LeastAlpha } || drawn?.IsWithin(SceneObject) == true)
        {
            return;
        }

        // Objects that are still being built aren't laid out before they are complete.
        _isMoving = App.Scene.Layout.IsHeld = true;
        try
        {
            Show(TakeStep());
        }
        catch (Exception e)
        {
            App.Log.Error($"{Path} can't show its next step", e);
            Enabled = false;
        }

        _next = now + Math.Max(SecondsBetween, (MachineTime.Seconds - now) * Share);
        _hasChanged = _isMoving = App.Scene.Layout.IsHeld = false;
    }

    /// <summary>Headless apps have no curtain: nobody is waiting, and their frames must not depend on the machine's speed.</summary>
    protected internal override void OnEnable()
    {
        _next = double.MaxValue;
        App.Curtain = App.Host.IsHeadless ? null : this;
    }

    protected internal override void OnDisable()
    {
        if (ReferenceEquals(App.Curtain, this))
        {
            App.Curtain = null;
        }
    }

    private void Show(float seconds)
    {
        var places = new List<SKRect>();
        foreach (var node in SceneObject.Subtree(false))
        {
            foreach (var mover in node.Components.OfType<IMovesAlone>())
            {
                places.Add(App.PlaceOf(node));
                mover.Move(seconds);
                places.Add(App.PlaceOf(node));
            }
        }

        if (places.Count > 0)
        {
            App.ShowAlone(SceneObject, _hasChanged ? null : places.Aggregate(SKRect.Union));
        }
    }
}
