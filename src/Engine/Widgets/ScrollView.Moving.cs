/*
 * Moves a scroll view's content and keeps the two axes, which hold exact positions, in step with
 * the content's anchored position, which is rounded to pixels. Each frame, Update measures sizes
 * and limits, then averages the drag speed or steps a fling, spring or wheel movement, and passes
 * the result to Put. Put is also the way in for drags, jumps and positions set by code, and it
 * raises the scroll events only if the rounded position changes.
 */
using System.Numerics;

namespace Studio.Engine;

public sealed partial class ScrollView
{
    /// <summary>
    /// The child count at the last pass of KeepPictures. No count equals -1, so the first pass
    /// isn't skipped for an unchanged count.
    /// </summary>
    private int _keptRows = -1;

    /// <summary>Caches a picture of each row, so that scrolling redraws none of them.</summary>
    internal bool KeepsRows { get; set; } = true;

    protected internal override void Awake() => HangContent();

    private void Turn(ref bool direction, bool value)
    {
        // This writes the caller's field, so HangContent already sees the new direction. Before
        // Awake the value is only stored, and Awake applies it.
        direction = value;
        if (IsAwake)
        {
            HangContent();
        }
    }

    private void HangContent()
    {
        // The content is anchored at its start, so that its anchored position is the scroll offset.
        var (position, size) = (Content.AnchoredPosition, Content.SizeDelta);
        // A view that only scrolls vertically gets anchors (0, 1) to (1, 1) and pivot (0.5, 1): as
        // wide as the view, hanging from its top.
        Content.AnchorMin = new Vector2(0, _isVertical ? 1 : 0);
        Content.AnchorMax = new Vector2(_isHorizontal ? 0 : 1, 1);
        Content.Pivot = new Vector2(_isHorizontal ? 0 : 0.5f, _isVertical ? 1 : 0.5f);
        Content.SizeDelta = new Vector2(_isHorizontal ? size.X : 0, _isVertical ? size.Y : 0);
        Content.AnchoredPosition = new Vector2(_isHorizontal ? position.X : 0, _isVertical ? position.Y : 0);
        if (Content.SceneObject.LayoutItem is { } item)
        {
            (item.AutoWidth, item.AutoHeight) = (_isHorizontal, _isVertical);
        }

        _shown = Content.AnchoredPosition;
        (_x.Position, _y.Position) = (-_shown.X, _shown.Y);
    }

    protected internal override void OnDisable()
    {
        IsDragged = false;
        Stop();
    }

    protected internal override void Update()
    {
        if (KeepsRows)
        {
            KeepPictures();
        }

        Measure();
        float seconds = App.Clock.DeltaTime;
        var position = new Vector2(_x.Position, _y.Position);
        if (IsDragged)
        {
            // The speed is averaged over the last few frames.
            var now = seconds > 0 ? (position - _lastPosition) / seconds : default;
            // A frame of 1/60 s moves the speed a third of the way to the newest value; from 1/20
            // s on, it replaces it.
            Speed = Vector2.Lerp(Speed, now, MathF.Min(1, seconds * 20));
        }
        else if (!IsJumping && (_x.IsMoving || _y.IsMoving))
        {
            // A touch catches gliding content, but content beyond an end still springs back.
            if (App.Input.HasTouchBegun && _x.Pull == 0 && _y.Pull == 0 && Transform.Contains(App.Input.PointerPosition - EngineApp.ScreenSize / 2))
            {
                Stop();
            }
            else
            {
                _x.Step(seconds);
                _y.Step(seconds);
                if (!IsElastic)
                {
                    _x.Halt();
                    _y.Halt();
                }

                Put(new Vector2(_x.Position, _y.Position));
            }
        }

        _lastPosition = new Vector2(_x.Position, _y.Position);
        SceneObject.Mask?.Soft = new Insets(Fade(_x.Position), Fade(_y.Position), Fade(_x.Limit - _x.Position), Fade(_y.Limit - _y.Position));
    }

    /// <summary>An edge fades as far as there is content beyond it.</summary>
    private float Fade(float hidden) => Math.Clamp(hidden, 0, SoftEdge);

    /// <summary>Updates the sizes of content and view, and the position in case other code has moved the content.</summary>
    private void Measure()
    {
        App.Scene.SettleLayout();
        var view = Transform.Size;
        var limit = Vector2.Max(Content.Size - view, Vector2.Zero);
        (_x.ViewSize, _y.ViewSize) = (view.X, view.Y);
        (_x.Limit, _y.Limit) = (_isHorizontal ? limit.X : 0, _isVertical ? limit.Y : 0);
        // Without outside movement the axes keep their unrounded positions, so slow movement isn't
        // lost to rounding.
        if (Content.AnchoredPosition != _shown)
        {
            _shown = Content.AnchoredPosition;
            (_x.Position, _y.Position) = (-_shown.X, _shown.Y);
        }
    }

    private void Put(Vector2 position)
    {
        (_x.Position, _y.Position) = (_isHorizontal ? position.X : 0, _isVertical ? position.Y : 0);
        // Whole pixels keep the rows' pictures sharp and their distances constant.
        float scale = App.View.Scale;
        // At scale 2, position 10.3 is shown at 21 / 2 = 10.5.
        var shown = new Vector2(-MathF.Round(_x.Position * scale) / scale, MathF.Round(_y.Position * scale) / scale);
        if (shown != _shown)
        {
            // Stored before the events, because NormalizedPosition calls Measure, which would
            // otherwise take this for outside movement.
            _shown = shown;
            Content.AnchoredPosition = shown;
            Scroll?.Invoke(NormalizedPosition);
            Scrolled?.Invoke();
        }
    }

    private void KeepPictures()
    {
        var rows = Content.SceneObject;
        // Skips wrappers with a single child to reach the object that holds the rows.
        while (rows.LayoutGroup is null && rows.Children.Count == 1)
        {
            rows = rows.Children[0];
        }

        if (rows.Children.Count == _keptRows || ReferenceEquals(rows, Content.SceneObject) && rows.Children.Count == 0)
        {
            return;
        }

        _keptRows = rows.Children.Count;
        foreach (var row in _keptRows > 0 ? rows.Children : [rows])
        {
            if (row.Boundary is null)
            {
                row.AddComponent<PictureBoundary>();
            }
        }
    }
}
