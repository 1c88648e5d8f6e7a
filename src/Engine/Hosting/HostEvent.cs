using System.Numerics;

namespace Studio.Engine;

/// <summary>What kind of happening a host reports.</summary>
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

    /// <summary>Letters that are still being put together, as for Chinese and Japanese; empty when that is over.</summary>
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

/// <summary>One happening of the window or its devices; places are in pixels from the upper left corner.</summary>
public readonly record struct HostEvent(
    HostEventKind Kind,
    int PointerId = 0,
    Vector2 Position = default,
    Vector2 Wheel = default,
    Key Key = Key.None,
    KeyModifiers Modifiers = KeyModifiers.None,
    string? Text = null);
