using System.Numerics;

namespace Studio.Engine;

/// <summary>The kinds of events that a host reports.</summary>
public enum HostEventKind
{
    PointerDown,
    PointerMove,
    PointerUp,
    PointerCancel,
    Wheel,
    KeyDown,
    KeyUp,
    Text,

    /// <summary>Text that an input method is still composing, as for Chinese and Japanese. Empty when composing ends.</summary>
    Composing,
    Resized,
    FocusGained,
    FocusLost,
    Paused,
    Resumed,
    Quit,
    FileDropped,
    AudioDeviceChanged,
    LowMemory,
}

/// <summary>One event of the window or its devices. Positions are in pixels from the upper left corner.</summary>
public readonly record struct HostEvent(
    HostEventKind Kind,
    int PointerId = 0,
    Vector2 Position = default,
    Vector2 Wheel = default,
    Key Key = Key.None,
    KeyModifiers Modifiers = KeyModifiers.None,
    string? Text = null);
