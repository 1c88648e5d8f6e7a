/*
 * Handles the focus, the pointer and the display of the field. Presses, clicks and drags become
 * caret positions in _edit through Point. ShowText writes the text, with any composed letters, to
 * Label, and ShowMarks measures that label to place the caret and selection and to scroll the
 * content within Viewport. ShowText therefore has to run before ShowMarks. Update repeats
 * ShowMarks when the viewport changes size, and makes the caret blink.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

public partial class InputField : IPointerClick, IPointerDown, IDrag
{
    private const double BlinkSeconds = 0.53;
    private Vector2 _shownSize;
    private bool _isDragged;
    private double _lastEdit;
    /// <summary>
    /// Negative infinity keeps the first click from counting as a double click.
    /// </summary>
    private double _lastTap = double.NegativeInfinity;

    void IFocusable.OnFocus()
    {
        IsFocused = true;
        var panel = GetComponent<Panel>();
        if (panel is not null && FocusStyle is not null)
        {
            _restStyle = panel.Style;
            panel.Style = FocusStyle;
        }

        App.Host.StartTextInput(AreaInPixels());
        ShowMarks();
        Focus?.Invoke();
        Focused?.Invoke();
    }

    void IFocusable.OnBlur()
    {
        IsFocused = false;
        // Composed letters that were not committed are dropped, and ShowText then removes them
        // from the label.
        _composed = "";
        ShowText();
        if (_restStyle is not null && GetComponent<Panel>() is { } panel)
        {
            panel.Style = _restStyle;
        }

        App.Host.StopTextInput();
        ShowMarks();
        Blur?.Invoke();
        Blurred?.Invoke();
    }

    void IPointerDown.OnPointerDown(PointerEvent e)
    {
        _isDragged = false;
        if (IsFocused)
        {
            Point(e.Position, false);
        }
    }

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        // The drag has already set the selection, and Point would collapse it.
        if (_isDragged)
        {
            return;
        }

        TakeFocus();
        Point(e.Position, false);
        double now = App.Clock.RealTime;
        if (now - _lastTap < 0.35)
        {
            // Stepping over one letter first finds the right word even at its start. In "one two"
            // with the caret at 4, WordBefore(5) gives 4, but WordBefore(4) would give 0.
            int start = _edit.WordBefore(_edit.After(_edit.Caret));
            _edit.Select(start, _edit.WordAfter(start));
            ShowMarks();
        }

        _lastTap = now;
    }

    /// <summary>Dragging selects text only in the focused field. Otherwise it scrolls the list around it.</summary>
    bool IDrag.Fits(PointerEvent e) => IsFocused;

    void IDrag.OnDragBegin(PointerEvent e)
    {
        _isDragged = true;
        if (IsFocused)
        {
            // Starts where the pointer went down, so that letters passed before the drag began are
            // selected too.
            Point(e.PressPosition, false);
        }
    }

    void IDrag.OnDrag(PointerEvent e)
    {
        if (IsFocused)
        {
            Point(e.Position, true);
        }
    }

    void IDrag.OnDragEnd(PointerEvent e) { }

    protected internal override void Update()
    {
        if (Viewport.Size != _shownSize)
        {
            ShowMarks();
        }

        // Shown for the first 0.53 of every 1.06 seconds since the last ShowMarks, so the caret
        // stays visible while the player types.
        Marks.IsCaretShown = IsFocused && (App.Clock.RealTime - _lastEdit) % (2 * BlinkSeconds) < BlinkSeconds;
    }

    private SKRect LabelBox => SKRect.Create(Label.Transform.Size.X, Label.Transform.Size.Y);

    private void Point(Vector2 scenePlace, bool selects)
    {
        _edit.Move(Label.Block.IndexAt(Label.Transform.WorldToDrawing(scenePlace), LabelBox), selects);
        ShowMarks();
    }

    private void ShowText()
    {
        if (Label is not null)
        {
            string shown = _composed.Length == 0 ? _text : _text[.._edit.Start] + _composed + _text[_edit.End..];
            // One dot per character keeps the label's indices equal to those of the text, which
            // Point and the caret rely on.
            Label.Text = Kind == InputKind.Password ? new string('•', shown.Length) : shown;
            Placeholder?.Enabled = shown.Length == 0;
        }
    }

    /// <summary>Updates caret and selection, and scrolls the text so that the caret is visible.</summary>
    private void ShowMarks()
    {
        // _shownSize starts at zero, so the first Update makes up for this call once the viewport
        // has a size.
        if (!IsAwake)
        {
            return;
        }

        App.Scene.SettleLayout();
        _lastEdit = App.Clock.RealTime;
        _shownSize = Viewport.Size;
        var content = Label.SceneObject.Parent!.Transform;
        float margin = -Label.Transform.SizeDelta.X;
        var needed = Label.Block.Measure(IsMultiline ? _shownSize.X - margin : float.PositiveInfinity);
        // Grows in one direction only. In a viewport 300 wide, a single line of 420 with a margin
        // of 20 makes the content 440 wide.
        var size = Vector2.Max(_shownSize, new Vector2(IsMultiline ? 0 : needed.Width + margin, IsMultiline ? needed.Height : 0));
        content.SizeDelta = size;
        // Text that is being composed replaces the selection and is marked like one.
        var (start, end) = _composed.Length == 0 ? (_edit.Start, _edit.End) : (_edit.Start, _edit.Start + _composed.Length);
        var caret = Label.Block.CaretAt(_composed.Length == 0 ? _edit.Caret : end, LabelBox);
        // The content is anchored at its upper left corner, so this is its scroll offset.
        var moved = new Vector2(-content.AnchoredPosition.X, content.AnchoredPosition.Y);
        // Scrolls just far enough to show the caret. With the caret at 420 in the example above,
        // an offset of 0 becomes 420 + 20 - 300 = 140. The next clamp then keeps the view within
        // the content.
        moved = Vector2.Clamp(moved, new Vector2(caret.Left + margin, caret.Bottom) - _shownSize, new Vector2(caret.Left, caret.Top));
        moved = Vector2.Clamp(moved, Vector2.Zero, size - _shownSize);
        content.AnchoredPosition = new Vector2(-moved.X, moved.Y);
        Marks.Caret = caret;
        Marks.Areas = IsFocused && start < end ? Label.Block.AreasOf(start, end, LabelBox) : [];
        Marks.IsCaretShown = IsFocused;
    }

    /// <summary>
    /// Compares the caret before and after one letter, using the previous letter at the end of a
    /// line or text. The tops must match, because a wrap to the next line also moves the caret to
    /// the left.
    /// </summary>
    private bool IsRightToLeftAt(int index)
    {
        int from = index < _text.Length && _text[index] != '\n' ? index : _edit.Before(index);
        var (here, next) = (Label.Block.CaretAt(from, LabelBox), Label.Block.CaretAt(_edit.After(from), LabelBox));
        return here.Top == next.Top && next.Left < here.Left;
    }

    private int LineBeside(bool below)
    {
        var caret = Marks.Caret;
        // Aims at the middle of the neighbouring line: a caret from 30 to 50 gives 60 below or 20
        // above. Beyond the first or last line, the caret goes to the start or end of the text.
        float y = below ? caret.Bottom + caret.Height / 2 : caret.Top - caret.Height / 2;
        return y < 0 ? 0 : y > LabelBox.Height ? _text.Length : Label.Block.IndexAt(new SKPoint(caret.Left, y), LabelBox);
    }

    private SKRect AreaInPixels()
    {
        var corners = Transform.WorldCorners();
        var (scale, origin) = App.View;
        // Y grows upwards in the scene but downwards in pixels, so the upper corner gives the top.
        return new SKRect(origin.X + corners[0].X * scale, origin.Y - corners[2].Y * scale, origin.X + corners[2].X * scale, origin.Y - corners[0].Y * scale);
    }
}
