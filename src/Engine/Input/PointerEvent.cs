using System.Numerics;

namespace Studio.Engine;

/// <summary>One happening of a finger or the mouse, in canvas units.</summary>
public sealed class PointerEvent
{
    public int PointerId { get; internal init; }

    /// <summary>The place in the scene.</summary>
    public Vector2 Position { get; internal init; }

    /// <summary>The place on the screen of 1080 x 1920, from its lower left corner.</summary>
    public Vector2 ScreenPosition => Position + EngineApp.ScreenSize / 2;

    public Vector2 PressPosition { get; internal init; }

    /// <summary>The way since the last event of this pointer.</summary>
    public Vector2 Delta { get; internal init; }

    /// <summary>Turns of the wheel, for <see cref="IPointerScroll"/>.</summary>
    public Vector2 Wheel { get; internal init; }

    /// <summary>The topmost object under the pointer when it was pressed.</summary>
    public SceneObject? Pressed { get; internal init; }

    /// <summary>The topmost object under the pointer now.</summary>
    public SceneObject? Target { get; internal init; }
}

/// <summary>Wants to know when it is pressed and released without having moved away.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

/// <summary>Told to whoever was pressed, wherever the pointer is let go.</summary>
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

/// <summary>Takes over a pointer that moves while it is pressed; the click below it is then off.</summary>
public interface IDrag
{
    /// <summary>Whether a drag in this direction is for this object; else the one around it is asked.</summary>
    bool Fits(PointerEvent e) => true;

    void OnDragBegin(PointerEvent e);

    void OnDrag(PointerEvent e);

    void OnDragEnd(PointerEvent e);
}

public interface IPointerScroll
{
    /// <summary>Whether the wheel turns in a direction for this object; else the one around it is asked.</summary>
    bool Fits(PointerEvent e) => true;

    void OnPointerScroll(PointerEvent e);
}

/// <summary>Takes the keyboard while it has the focus.</summary>
public interface IFocusable
{
    void OnFocus();

    void OnBlur();

    void OnText(string text);

    /// <summary>Letters are being put together at the caret; they come as text when they are done.</summary>
    void OnComposing(string text) { }

    /// <summary>A key was pressed; true when the key has been used.</summary>
    bool OnKey(Key key, KeyModifiers modifiers);
}
