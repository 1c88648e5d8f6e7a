using System.Numerics;

namespace Studio.Engine;

/// <summary>
/// Shows a part of a larger content, which can be dragged, flung or scrolled with the wheel, and yields when pulled beyond its ends.
/// </summary>
public sealed partial class ScrollView : Component, IDrag, IPointerScroll
{
    private const float WheelStep = 180;

    /// <summary>
    /// The content to scroll. Its anchored position is the scroll offset: a y of 150 is 150 units down, and a negative y is beyond the top.
    /// </summary>
    public RectTransform Content = null!;

    /// <summary>Called with the normalised position whenever the content moves.</summary>
    public LayoutCall? Scroll;

    /// <summary>The content yields beyond its ends instead of stopping there.</summary>
    public bool IsElastic = true;

    /// <summary>The content keeps gliding when it is released.</summary>
    public bool HasInertia = true;

    /// <summary>The distance over which the content fades out at an edge with more content beyond it.</summary>
    public float SoftEdge = 36;

    [TemplateField] private bool _isVertical = true;
    [TemplateField] private bool _isHorizontal;
    private readonly ScrollAxis _x = new();
    private readonly ScrollAxis _y = new();
    private int _finger;
    private Vector2 _dragStart;
    private Vector2 _fingerStart;
    private Vector2 _lastPosition;
    private Vector2 _shown;
    private Tween? _jump;

    /// <summary>Raised when the content moves for any reason.</summary>
    public event Action? Scrolled;

    public event Action? DragBegan;

    public event Action? DragEnded;

    public bool Vertical { get => _isVertical; set => Turn(ref _isVertical, value); }

    public bool Horizontal { get => _isHorizontal; set => Turn(ref _isHorizontal, value); }

    public bool IsDragged { get; private set; }

    /// <summary>True while a call of <see cref="ScrollTo(Vector2, float, Ease)"/> is still moving the content.</summary>
    public bool IsJumping => _jump is { IsAlive: true };

    /// <summary>The speed in units per second, to the right and down.</summary>
    public Vector2 Speed
    {
        get => new(_x.Speed, _y.Speed);
        set => (_x.Speed, _y.Speed) = (value.X, value.Y);
    }

    /// <summary>The scroll position to the right and down. It is negative while the content is pulled beyond its start.</summary>
    public Vector2 Position
    {
        get
        {
            Measure();
            return new Vector2(_x.Position, _y.Position);
        }
        set
        {
            Measure();
            Stop();
            var finger = new Vector2(_x.Finger(), _y.Finger());
            Put(value);
            // A position set by code must not count as speed, and a drag continues from it.
            _fingerStart += new Vector2(_x.Finger(), _y.Finger()) - finger;
            _lastPosition = new Vector2(_x.Position, _y.Position);
        }
    }

    /// <summary>The maximum scroll position.</summary>
    public Vector2 Limit
    {
        get
        {
            Measure();
            return new Vector2(_x.Limit, _y.Limit);
        }
    }

    /// <summary>The scroll position from 0 to 1: from left to right, and from bottom to top.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (position, limit) = (Position, Limit);
            return new Vector2(limit.X > 0 ? position.X / limit.X : 0, limit.Y > 0 ? 1 - position.Y / limit.Y : 1);
        }
        set => Position = Limit * new Vector2(value.X, 1 - value.Y);
    }

    /// <summary>0 is the bottom, 1 the top.</summary>
    public float VerticalPosition { get => NormalizedPosition.Y; set => NormalizedPosition = NormalizedPosition with { Y = value }; }

    /// <summary>0 is the left end, 1 the right one.</summary>
    public float HorizontalPosition { get => NormalizedPosition.X; set => NormalizedPosition = NormalizedPosition with { X = value }; }

    /// <summary>Stops all movement where it is.</summary>
    public void Stop()
    {
        _jump?.Kill();
        _jump = null;
        _x.Stop();
        _y.Stop();
    }

    /// <summary>Scrolls to a position. With 0 seconds it jumps there immediately.</summary>
    public Tween ScrollTo(Vector2 position, float seconds = 0.35f, Ease ease = Ease.OutCubic)
    {
        Measure();
        Stop();
        var end = new Vector2(_x.Clamp(position.X), _y.Clamp(position.Y));
        var jump = _jump = Tween.Value(new Vector2(_x.Position, _y.Position), end, seconds, Put).Ease(ease).On(this);
        if (seconds <= 0)
        {
            // A listener may start scrolling again immediately.
            jump.Complete();
        }

        return jump;
    }

    /// <summary>Scrolls until an object inside the content has its centre at the given share of the view.</summary>
    public Tween ScrollTo(SceneObject inside, float seconds = 0.35f, float at = 0.5f)
    {
        var corners = inside.Transform.WorldCorners();
        var middle = (corners[0] + corners[2]) / 2;
        var place = Content.WorldToDrawing(new Vector2(middle.X, middle.Y));
        return ScrollTo(new Vector2(place.X, place.Y) - Transform.Size * at, seconds);
    }

    bool IDrag.Fits(PointerEvent e) => Fits(e.Position - e.PressPosition);

    bool IPointerScroll.Fits(PointerEvent e) => Fits(e.Wheel);

    void IDrag.OnDragBegin(PointerEvent e)
    {
        if (IsDragged)
        {
            return;
        }

        Measure();
        Stop();
        IsDragged = true;
        _finger = e.PointerId;
        // The movement before the drag was recognised isn't applied, so that the content starts without a jump.
        var way = e.Position - e.PressPosition;
        var start = e.PressPosition + way * MathF.Min(1, InputRouter.DragThreshold / MathF.Max(1, way.Length()));
        _dragStart = Transform.WorldToLocal(start);
        _fingerStart = new Vector2(_x.Finger(), _y.Finger());
        DragBegan?.Invoke();
    }

    void IDrag.OnDrag(PointerEvent e)
    {
        if (!IsDragged || e.PointerId != _finger)
        {
            return;
        }

        var way = Transform.WorldToLocal(e.Position) - _dragStart;
        Put(new Vector2(_x.Held(_fingerStart.X - way.X, IsElastic), _y.Held(_fingerStart.Y + way.Y, IsElastic)));
    }

    void IDrag.OnDragEnd(PointerEvent e)
    {
        if (IsDragged && e.PointerId == _finger)
        {
            IsDragged = false;
            if (!HasInertia)
            {
                Speed = default;
            }

            DragEnded?.Invoke();
        }
    }

    void IPointerScroll.OnPointerScroll(PointerEvent e)
    {
        _jump?.Kill();
        // A vertical wheel also scrolls content that only moves horizontally.
        float side = _isVertical || e.Wheel.X != 0 ? e.Wheel.X : -e.Wheel.Y;
        Turn(_x, _isHorizontal ? side : 0);
        Turn(_y, _isVertical ? -e.Wheel.Y : 0);
    }

    private static void Turn(ScrollAxis axis, float notches)
    {
        if (notches != 0)
        {
            axis.Speed = 0;
            axis.Goal = axis.Clamp((axis.Goal ?? axis.Position) + notches * WheelStep);
        }
    }

    private bool Fits(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y) ? _isHorizontal : _isVertical;
}
