using System.Numerics;

namespace Studio.Engine;

/// <summary>An event of a finger or the mouse, in canvas units.</summary>
public sealed class PointerEvent
{
    public int PointerId { get; internal init; }

    /// <summary>The position in the scene.</summary>
    public Vector2 Position { get; internal init; }

    /// <summary>The position on the 1080 x 1920 screen, from its lower left corner.</summary>
    public Vector2 ScreenPosition => Position + EngineApp.ScreenSize / 2;

    public Vector2 PressPosition { get; internal init; }

    /// <summary>The movement since this pointer's last event.</summary>
    public Vector2 Delta { get; internal init; }

    /// <summary>The wheel's movement, for <see cref="IPointerScroll"/>.</summary>
    public Vector2 Wheel { get; internal init; }

    /// <summary>The topmost object under the pointer when it was pressed.</summary>
    public SceneObject? Pressed { get; internal init; }

    /// <summary>The topmost object under the pointer now.</summary>
    public SceneObject? Target { get; internal init; }
}

/// <summary>Receives a click: a press and release on the same object, unless another object has taken over the pointer as a drag.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

/// <summary>Called on the object that was pressed, wherever the pointer is released.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}

/// <summary>Takes over a pressed pointer when it moves. Other objects then don't get a click.</summary>
public interface IDrag
{
    /// <summary>Returns whether this object handles a drag in this direction. If not, its ancestors are asked.</summary>
    bool Fits(PointerEvent e) => true;

    void OnDragBegin(PointerEvent e);

    void OnDrag(PointerEvent e);

    void OnDragEnd(PointerEvent e);
}

public interface IPointerScroll
{
    /// <summary>Returns whether this object handles the wheel in this direction. If not, its ancestors are asked.</summary>
    bool Fits(PointerEvent e) => true;

    void OnPointerScroll(PointerEvent e);
}

/// <summary>Receives keyboard input while it has the focus.</summary>
public interface IFocusable
{
    void OnFocus();

    void OnBlur();

    void OnText(string text);

    /// <summary>An input method is composing text at the caret. The final text arrives as typed text.</summary>
    void OnComposing(string text) { }

    /// <summary>A key was pressed. Returns true if it was handled.</summary>
    bool OnKey(Key key, KeyModifiers modifiers);
}
