using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Covers the whole screen while the game is built behind it. When the work of one frame takes long, what moves by itself on the
/// curtain goes on meanwhile: the player sees that the game hasn't stopped.
/// </summary>
public sealed class Curtain : Component
{
    /// <summary>Faded further than this, it no longer hides what is still being built.</summary>
    private const float LeastAlpha = 0.9f;

    /// <summary>Pictures between frames come this seldom, and take no more than a quarter of the time.</summary>
    private const double SecondsBetween = 1 / 30.0;
    private const double Share = 4;

    /// <summary>After a longer time without a picture all goes on where it was.</summary>
    private const double LongestStep = 0.2;

    /// <summary>Until when all has moved on that does so by itself.</summary>
    private double _movedUntil;

    /// <summary>When the next picture is due; never while no whole frame was shown, or something lies above the curtain.</summary>
    private double _next = double.MaxValue;

    /// <summary>Something else on the curtain looks different from what is shown.</summary>
    private bool _hasChanged;
    private bool _isMoving;

    /// <summary>A whole frame has been shown: for a while nothing else is needed.</summary>
    internal void Rest(SceneRenderer renderer)
    {
        _next = renderer.IsTopmost(SceneObject) ? MachineTime.Seconds + SecondsBetween : double.MaxValue;
        _hasChanged = false;
    }

    internal void Note(SceneObject? node) => _hasChanged |= !_isMoving && node?.IsWithin(SceneObject) == true;

    /// <summary>The time that has gone by since all moved on.</summary>
    internal float TakeStep()
    {
        double now = MachineTime.Seconds;
        double step = Math.Min(now - _movedUntil, LongestStep);
        _movedUntil = now;
        return (float)step;
    }

    /// <summary>Called again and again during long work; mostly there is nothing to do yet.</summary>
    /// <param name="drawn">What is about to be drawn, if anything. The curtain itself can't be drawn twice at once.</param>
    internal void MoveOn(SceneObject? drawn = null)
    {
        double now = MachineTime.Seconds;
        if (now < _next || _isMoving || App.IsPaused || !ReferenceEquals(SynchronizationContext.Current, App.Context)
            || SceneObject.Group is { Alpha: < LeastAlpha } || drawn?.IsWithin(SceneObject) == true)
        {
            return;
        }

        // What is still being built keeps its place until it is complete.
        _isMoving = App.Scene.Layout.IsHeld = true;
        try
        {
            Show(TakeStep());
        }
        catch (Exception e)
        {
            App.Log.Error($"{Path} can't move on", e);
            Enabled = false;
        }

        _next = now + Math.Max(SecondsBetween, (MachineTime.Seconds - now) * Share);
        _hasChanged = _isMoving = App.Scene.Layout.IsHeld = false;
    }

    /// <summary>Without a window nobody waits, and each frame stays the same at any speed.</summary>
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
