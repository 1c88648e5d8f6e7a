/*
 * Loops an object between its origin and a target. Play builds an endless sequence of two moves,
 * and Stop kills it before Reset puts the object back, since a running tween would move it away
 * again.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Moves an object to a target and back in a loop.</summary>
public sealed class Bouncer : Component
{
    private static readonly Logger _log = Logger.For<Bouncer>();

    public bool AutoPlay;
    public Ease ToEase = Ease.InOutSine;
    public Ease BackEase = Ease.InOutSine;
    public RectTransform? Target;

    /// <summary>The object to move. Defaults to this component's own.</summary>
    public RectTransform? Bouncee;

    /// <summary>Duration of each direction in seconds.</summary>
    public float Duration = 0.5f;

    private Vector3? _origin;
    private Tween? _tweener;

    public bool IsPlaying { get; private set; }

    /// <summary>
    /// Read once and then kept, so later moves of the object don't change where it returns to.
    /// </summary>
    public Vector3 Origin => _origin ??= Moved.Position;

    private RectTransform Moved => Bouncee ??= Transform;

    public void Play()
    {
        if (IsPlaying)
        {
            return;
        }

        if (Target is not { } target)
        {
            _log.Error("bouncer had no target to bounce to");
            return;
        }

        IsPlaying = true;
        var origin = Origin;
        // The target's position is read here, so a target that moves later is followed only after
        // Stop and another Play.
        _tweener = new Sequence()
            .Append(Moved.MoveWorldTo(target.Position, Duration).Ease(ToEase))
            .Append(Moved.MoveWorldTo(origin, Duration).Ease(BackEase))
            .Loop();
    }

    public void Stop()
    {
        _tweener?.Kill();
        Reset();
    }

    public void Reset()
    {
        Moved.Position = Origin;
        IsPlaying = false;
    }

    protected override void Start()
    {
        // Stores the resting position before any bounce can shift it.
        _ = Origin;
        if (AutoPlay)
        {
            Play();
        }
    }
}
