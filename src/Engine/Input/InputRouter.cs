using System.Numerics;

namespace Studio.Engine;

/// <summary>Turns host events into pointer events for scene objects, and keeps the input state for code that polls.</summary>
public sealed class InputRouter
{
    internal const float DragThreshold = 24;

    /// <summary>Nobody can see something new and react to it in less time than this, but the second half of a double tap arrives that fast.</summary>
    internal const float ReactionSeconds = 0.2f;

    /// <summary>The mouse, which exists without being pressed. Fingers count from 1.</summary>
    internal const int MousePointer = 0;

    private readonly EngineApp _app;
    private readonly HitTester _hits;
    private readonly Dictionary<int, Touch> _touches = [];
    private readonly HashSet<Key> _keysDown = [];
    private readonly HashSet<Key> _keysPressed = [];
    private readonly Dictionary<int, SceneObject?> _hovered = [];
    private (SceneObject? Target, Vector2 Position, double Time) _lastClick;
    private Vector2? _mouse;
    private bool _isHoverStale;

    internal InputRouter(EngineApp app)
    {
        _app = app;
        _hits = new HitTester(app.Scene);
    }

    /// <summary>The number of fingers or buttons that are down.</summary>
    public int TouchCount => _touches.Count;

    /// <summary>True if a touch began in this frame.</summary>
    public bool HasTouchBegun { get; private set; }

    /// <summary>True if a touch began in this frame on something that isn't clickable.</summary>
    public bool HasTouchedNothing { get; private set; }

    /// <summary>The position of the last pointer event on the 1080 x 1920 screen, from its lower left corner.</summary>
    public Vector2 PointerPosition { get; private set; }

    /// <summary>Returns true if the mouse or a finger is within the margin around a rect.</summary>
    public bool IsNear(RectTransform place, float margin)
    {
        var corners = place.WorldCorners();
        var (from, to) = (new Vector2(corners[0].X - margin, corners[0].Y - margin), new Vector2(corners[2].X + margin, corners[2].Y + margin));
        return (_mouse is { } pixel && IsWithin(ToScene(pixel))) || _touches.Values.Any(touch => IsWithin(touch.Last));

        bool IsWithin(Vector2 at) => at.X >= from.X && at.X <= to.X && at.Y >= from.Y && at.Y <= to.Y;
    }

    /// <summary>True if there is a mouse. Touch screens need no arrows to turn pages.</summary>
    public bool HasMouse => _mouse is not null;

    /// <summary>The component that receives typed text.</summary>
    public IFocusable? Focus { get; private set; }

    /// <summary>Returns true if the key was pressed in this frame.</summary>
    public bool WasPressed(Key key) => _keysPressed.Contains(key);

    /// <summary>Consumes a key press of this frame. Returns true for the first caller only; <see cref="WasPressed"/> no longer reports it.</summary>
    public bool Take(Key key) => _keysPressed.Remove(key);

    public void SetFocus(IFocusable? target)
    {
        if (ReferenceEquals(Focus, target))
        {
            return;
        }

        var old = Focus;
        Focus = target;
        old?.OnBlur();
        target?.OnFocus();
    }

    /// <summary>Returns the topmost touchable object at a position in the scene.</summary>
    public SceneObject? ObjectAt(Vector2 scenePosition) => _hits.Find(scenePosition);

    internal void BeginFrame()
    {
        HasTouchBegun = HasTouchedNothing = false;
        _keysPressed.Clear();
    }

    /// <summary>Updates the hovered object when the scene moves below a resting mouse. Checking now and then is enough.</summary>
    internal void FollowScene()
    {
        _isHoverStale |= _app.Scene.HasChanged;
        if (_isHoverStale && _mouse is { } pixel && _app.Clock.FrameCount % 6 == 0)
        {
            _isHoverStale = false;
            var at = ToScene(pixel);
            Hover(_hits.Find(at), MousePointer, at);
        }
    }

    internal void Handle(HostEvent e)
    {
        if (e.PointerId == MousePointer && e.Kind is HostEventKind.PointerDown or HostEventKind.PointerMove)
        {
            _mouse = e.Position;
        }

        switch (e.Kind)
        {
            case HostEventKind.PointerDown:
                Press(e);
                break;
            case HostEventKind.PointerMove:
                Move(e);
                break;
            case HostEventKind.PointerUp or HostEventKind.PointerCancel:
                Release(e);
                break;
            case HostEventKind.Wheel:
                var at = ToScene(e.Position);
                var target = _hits.Find(at);
                var turn = new PointerEvent { Position = at, Wheel = e.Wheel, Target = target };
                Tell(Receiver<IPointerScroll>(target, scroll => scroll.Fits(turn)) ?? Receiver<IPointerScroll>(target), turn, static (r, e) => r.OnPointerScroll(e));
                break;
            case HostEventKind.KeyDown:
                // A held key repeats. If its first press was consumed, the repeats must not reach the next handler.
                bool isNew = _keysDown.Add(e.Key);
                if (Focus?.OnKey(e.Key, e.Modifiers) != true && isNew)
                {
                    _keysPressed.Add(e.Key);
                }

                break;
            case HostEventKind.KeyUp:
                _keysDown.Remove(e.Key);
                break;
            case HostEventKind.Text:
                Focus?.OnText(e.Text ?? "");
                break;
            case HostEventKind.Composing:
                Focus?.OnComposing(e.Text ?? "");
                break;
            case HostEventKind.FocusLost or HostEventKind.Paused:
                // Releases aren't reported while the window is in the background.
                _keysDown.Clear();
                foreach (var (id, touch) in _touches.ToArray())
                {
                    Release(new HostEvent(HostEventKind.PointerCancel, id, ToPixel(touch.Last)));
                }

                break;
        }
    }

    private Vector2 ToScene(Vector2 pixel)
    {
        var (scale, origin) = _app.View;
        return new Vector2(pixel.X - origin.X, origin.Y - pixel.Y) / scale;
    }

    private Vector2 ToPixel(Vector2 scenePosition)
    {
        var (scale, origin) = _app.View;
        return new Vector2(origin.X + scenePosition.X * scale, origin.Y - scenePosition.Y * scale);
    }

    private void Press(HostEvent e)
    {
        // Ends an earlier touch of this pointer whose release was never reported.
        Release(e with { Kind = HostEventKind.PointerCancel });
        var at = ToScene(e.Position);
        PointerPosition = at + EngineApp.ScreenSize / 2;
        HasTouchBegun = true;
        var target = _hits.Find(at);
        Hover(target, e.PointerId, at);
        if (IsMeantForClosed(at))
        {
            return;
        }

        if (Focus is not null && !ReferenceEquals(Receiver<IFocusable>(target), Focus))
        {
            SetFocus(null);
        }

        var touch = new Touch { Start = at, Last = at, Pressed = target, Click = Receiver<IPointerClick>(target), Up = Receiver<IPointerUp>(target) };
        _touches[e.PointerId] = touch;
        HasTouchedNothing |= touch.Click is null || (touch.Click is DialogMotion dialog && !dialog.ClosesBy(target));
        Tell(Receiver<IPointerDown>(target), Event(e.PointerId, touch, at, target), static (r, e) => r.OnPointerDown(e));
    }

    /// <summary>Returns true for the second half of a double tap whose first half has closed what was there. It must not reach what is below.</summary>
    private bool IsMeantForClosed(Vector2 at) => _lastClick is ({ } clicked, var position, var time)
        && _app.Clock.Time - time < ReactionSeconds && Vector2.Distance(at, position) < DragThreshold && !HitTester.IsReachable(clicked);

    private void Move(HostEvent e)
    {
        var at = ToScene(e.Position);
        PointerPosition = at + EngineApp.ScreenSize / 2;
        var target = _hits.Find(at);
        Hover(target, e.PointerId, at);
        if (!_touches.TryGetValue(e.PointerId, out var touch))
        {
            return;
        }

        if (!touch.IsDragging && Vector2.Distance(at, touch.Start) > DragThreshold)
        {
            touch.IsDragging = true;
            var begin = Event(e.PointerId, touch, at, target);
            touch.Drag = Receiver<IDrag>(touch.Pressed, drag => drag.Fits(begin)) ?? Receiver<IDrag>(touch.Pressed);
            if (touch.Drag is not null)
            {
                if (!IsOfOneObject(touch.Click, touch.Drag))
                {
                    touch.Click = null;
                }

                if (!IsOfOneObject(touch.Up, touch.Drag))
                {
                    // A button on a dragged list is released without a click.
                    Tell(touch.Up, begin, static (r, e) => r.OnPointerUp(e));
                    touch.Up = null;
                }

                Tell(touch.Drag, begin, static (r, e) => r.OnDragBegin(e));
            }
        }

        Tell(touch.Drag, Event(e.PointerId, touch, at, target), static (r, e) => r.OnDrag(e));
        touch.LastDelta = at - touch.Last;
        touch.LastMove = _app.Clock.FrameCount;
        touch.Last = at;
    }

    private void Release(HostEvent e)
    {
        if (!_touches.Remove(e.PointerId, out var touch))
        {
            return;
        }

        var at = ToScene(e.Position);
        var target = _hits.Find(at);
        if (at == touch.Last && _app.Clock.FrameCount - touch.LastMove <= 1)
        {
            // Releasing during a movement starts a fling.
            touch.Last -= touch.LastDelta;
        }

        var happening = Event(e.PointerId, touch, at, target);
        Tell(touch.Up, happening, static (r, e) => r.OnPointerUp(e));
        Tell(touch.Drag, happening, static (r, e) => r.OnDragEnd(e));
        if (e.Kind == HostEventKind.PointerUp && ReferenceEquals(Receiver<IPointerClick>(target), touch.Click))
        {
            _lastClick = (touch.Pressed, at, _app.Clock.Time);
            Tell(touch.Click, happening, static (r, e) => r.OnPointerClick(e));
        }

        if (e.PointerId != MousePointer)
        {
            // A lifted finger has no position any more; the mouse keeps its own.
            Hover(null, e.PointerId, at);
            _hovered.Remove(e.PointerId);
        }
    }

    private void Hover(SceneObject? target, int pointerId, Vector2 at)
    {
        var old = _hovered.GetValueOrDefault(pointerId);
        if (target == old)
        {
            return;
        }

        _hovered[pointerId] = target;
        var e = new PointerEvent { PointerId = pointerId, Position = at, Target = target };
        var left = Receiver<IPointerExit>(old.Live());
        var entered = Receiver<IPointerEnter>(target);
        if (!ReferenceEquals(left, entered))
        {
            Tell(left, e, static (r, e) => r.OnPointerExit(e));
            Tell(entered, e, static (r, e) => r.OnPointerEnter(e));
        }
    }

    private static PointerEvent Event(int id, Touch touch, Vector2 at, SceneObject? target) => new()
    {
        PointerId = id,
        Position = at,
        PressPosition = touch.Start,
        Delta = at - touch.Last,
        Pressed = touch.Pressed,
        Target = target,
    };

    /// <summary>Calls a handler if its component is still active. An exception is logged and doesn't stop other handlers.</summary>
    private void Tell<T>(T? handler, PointerEvent e, Action<T, PointerEvent> call) where T : class
    {
        if (handler is Component { IsActiveAndEnabled: true } component)
        {
            try
            {
                call(handler, e);
            }
            catch (Exception error)
            {
                _app.Log.Error($"{component.Path} failed", error);
            }
        }
    }

    private static bool IsOfOneObject(object? a, object? b) => a is Component one && b is Component other && ReferenceEquals(one.OwnerOrNull, other.OwnerOrNull);

    /// <summary>Returns the nearest handler of the event from here upwards, skipping objects in groups that aren't interactable.</summary>
    private static T? Receiver<T>(SceneObject? target, Func<T, bool>? fits = null) where T : class
    {
        int off = 0;
        for (var node = target; node is not null; node = node.Parent)
        {
            off += node.Group is { Enabled: true, IsInteractable: false } ? 1 : 0;
        }

        for (var node = target; node is not null; node = node.Parent)
        {
            if (off == 0)
            {
                foreach (var component in node.Components)
                {
                    if (component is T handler && component.IsActiveAndEnabled && fits?.Invoke(handler) != false)
                    {
                        return handler;
                    }
                }
            }

            off -= node.Group is { Enabled: true, IsInteractable: false } ? 1 : 0;
        }

        return null;
    }

    private sealed class Touch
    {
        public Vector2 Start;
        public Vector2 Last;
        public Vector2 LastDelta;
        public long LastMove;
        public SceneObject? Pressed;
        public IPointerClick? Click;
        public IPointerUp? Up;
        public IDrag? Drag;
        public bool IsDragging;
    }
}
