using System.Numerics;

namespace Studio.Engine;

/// <summary>
/// Shows a part of a larger content, which is dragged, flung or turned by the wheel, and gives way when pulled beyond its ends.
/// </summary>
public sealed partial class ScrollView : Component, IDrag, IPointerScroll
{
    private const float WheelStep = 180;

    /// <summary>What is scrolled. Its anchored position tells how far: 150 units past the top is a y of -150.</summary>
    public RectTransform Content = null!;

    /// <summary>Told the normalised position whenever the content moves.</summary>
    public LayoutCall? Scroll;

    /// <summary>The content gives way beyond its ends instead of stopping there.</summary>
    public bool IsElastic = true;

    /// <summary>The content glides on when it is let go.</summary>
    public bool HasInertia = true;

    /// <summary>How far inside its edges the content fades where there is more of it.</summary>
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

    /// <summary>The content moved, by whatever cause.</summary>
    public event Action? Scrolled;

    public event Action? DragBegan;

    public event Action? DragEnded;

    public bool Vertical { get => _isVertical; set => Turn(ref _isVertical, value); }

    public bool Horizontal { get => _isHorizontal; set => Turn(ref _isHorizontal, value); }

    public bool IsDragged { get; private set; }

    /// <summary>A call of <see cref="ScrollTo(Vector2, float, Ease)"/> still moves the content.</summary>
    public bool IsJumping => _jump is { IsAlive: true };

    /// <summary>Units per second to the right and down.</summary>
    public Vector2 Speed
    {
        get => new(_x.Speed, _y.Speed);
        set => (_x.Speed, _y.Speed) = (value.X, value.Y);
    }

    /// <summary>How far the content is scrolled to the right and down; negative when it is pulled past its start.</summary>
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
            // A place that is set is no speed, and a finger goes on from there.
            _fingerStart += new Vector2(_x.Finger(), _y.Finger()) - finger;
            _lastPosition = new Vector2(_x.Position, _y.Position);
        }
    }

    /// <summary>The position at the lower right end.</summary>
    public Vector2 Limit
    {
        get
        {
            Measure();
            return new Vector2(_x.Limit, _y.Limit);
        }
    }

    /// <summary>The place in the content from 0 to 1: left to right, and from the bottom up to the top.</summary>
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

    /// <summary>Ends every movement where it is.</summary>
    public void Stop()
    {
        _jump?.Kill();
        _jump = null;
        _x.Stop();
        _y.Stop();
    }

    /// <summary>Moves to a position, at once without a time.</summary>
    public Tween ScrollTo(Vector2 position, float seconds = 0.35f, Ease ease = Ease.OutCubic)
    {
        Measure();
        Stop();
        var end = new Vector2(_x.Clamp(position.X), _y.Clamp(position.Y));
        var jump = _jump = Tween.Value(new Vector2(_x.Position, _y.Position), end, seconds, Put).Ease(ease).On(this);
        if (seconds <= 0)
        {
            // Whoever hears of it may scroll on at once.
            jump.Complete();
        }

        return jump;
    }

    /// <summary>Brings something inside the content into the view, its middle at a part of the view's size.</summary>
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
        // The way that made it a drag is not scrolled, so that the content starts without a jump.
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
        // A wheel that only turns up and down also moves what only runs sideways.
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
