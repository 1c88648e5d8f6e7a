/*
 * Appends to the caller's list the engine events that match one SDL event, or nothing if no case
 * applies. Translate is stateful, so events must be passed in the order they arrived: it remembers
 * the held mouse button, the last release, the pause state and the number of each finger.
 * Positions come out in pixels, through PixelDensity for the mouse and dropped files and through
 * PixelSize for fingers. The owner must keep both up to date, as Translate doesn't set them.
 */
using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Studio.Engine;

/// <summary>Translates SDL events to the engine's. The mouse button and every finger are pointers.</summary>
internal sealed class SdlEvents
{
    /// <summary>
    /// Index 0 belongs to pointer 1, and null marks a free number. Entries are emptied rather than
    /// removed, because removal would renumber the fingers still down.
    /// </summary>
    private readonly List<SDL_FingerID?> _fingers = [];
    private ulong _lastRelease;
    private bool _isEcho;
    private bool _isDown;
    private bool _isPaused;

    /// <summary>Pixels per unit of the window's coordinates.</summary>
    public float PixelDensity { get; set; } = 1;

    public SKSizeI PixelSize { get; set; }

    public void Translate(in SDL_Event e, List<HostEvent> into)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when e.motion.which != SDL_TOUCH_MOUSEID:
                if (_isDown && (e.motion.state & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) == 0)
                {
                    // The button was released outside the window, which isn't reported.
                    _isDown = false;
                    // The cancel goes first, so that the move after it belongs to a pointer that
                    // is already up.
                    into.Add(new HostEvent(HostEventKind.PointerCancel, 0, Pixel(e.motion.x, e.motion.y)));
                }

                into.Add(new HostEvent(HostEventKind.PointerMove, 0, Pixel(e.motion.x, e.motion.y)));
                break;
            // IsEcho changes state, so it stands last: clicks made from touches and other buttons
            // must not reach it.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                when e.button.which != SDL_TOUCH_MOUSEID && e.button.Button == SDLButton.SDL_BUTTON_LEFT && !IsEcho(e.button):
                _isDown = e.button.down;
                into.Add(new HostEvent(e.button.down ? HostEventKind.PointerDown : HostEventKind.PointerUp, 0, Pixel(e.button.x, e.button.y)));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when !_isDown:
                // (-1, -1) lies outside the surface, so the mouse no longer points at anything on
                // it. During a drag the last position is kept instead.
                into.Add(new HostEvent(HostEventKind.PointerMove, 0, new Vector2(-1)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                into.Add(new HostEvent(HostEventKind.Wheel, 0, Pixel(e.wheel.mouse_x, e.wheel.mouse_y), new Vector2(e.wheel.x, e.wheel.y)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                into.Add(Finger(HostEventKind.PointerDown, e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                into.Add(Finger(HostEventKind.PointerMove, e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                into.Add(Finger(HostEventKind.PointerUp, e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                into.Add(Finger(HostEventKind.PointerCancel, e.tfinger));
                break;
            // Keys without an engine counterpart are dropped. A held key repeats as further
            // KeyDown events, because the repeat flag isn't checked.
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP when SdlKeys.From(e.key.key) is var key and not Key.None:
                into.Add(new HostEvent(e.key.down ? HostEventKind.KeyDown : HostEventKind.KeyUp, Key: key, Modifiers: SdlKeys.From(e.key.mod)));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                into.Add(new HostEvent(HostEventKind.Text, Text: e.text.GetText()));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                into.Add(new HostEvent(HostEventKind.Composing, Text: e.edit.GetText()));
                break;
            case SDL_EventType.SDL_EVENT_DROP_FILE:
                into.Add(new HostEvent(HostEventKind.FileDropped, 0, Pixel(e.drop.x, e.drop.y), Text: e.drop.GetData()));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                into.Add(new HostEvent(HostEventKind.Resized, Position: new Vector2(e.window.data1, e.window.data2)));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                // Not every desktop reports that a window is no longer minimised.
                Pause(false, into);
                into.Add(new HostEvent(HostEventKind.FocusGained));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                into.Add(new HostEvent(HostEventKind.FocusLost));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_DID_ENTER_BACKGROUND:
                Pause(true, into);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_DID_ENTER_FOREGROUND:
                Pause(false, into);
                break;
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_TERMINATING:
                into.Add(new HostEvent(HostEventKind.Quit));
                break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                into.Add(new HostEvent(HostEventKind.LowMemory));
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED or SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED when !e.adevice.recording:
                into.Add(new HostEvent(HostEventKind.AudioDeviceChanged));
                break;
        }
    }

    /// <summary>
    /// Returns true if a click follows the last one faster than any hand can. Worn mice cause this, and so do window managers that inspect a click
    /// and then pass it on.
    /// </summary>
    private bool IsEcho(in SDL_MouseButtonEvent e)
    {
        // SDL timestamps are in nanoseconds, so this is 25 ms.
        const ulong Shortest = 25_000_000;
        if (e.down)
        {
            // The verdict is kept until the next press, so that the release of a dropped press is
            // dropped too. After a release at 1000 ms, a press at 1010 is an echo, and its release
            // at 1015 leaves _lastRelease at 1000; a press at 1030 then counts.
            _isEcho = _lastRelease > 0 && e.timestamp - _lastRelease < Shortest;
        }
        else if (!_isEcho)
        {
            _lastRelease = e.timestamp;
        }

        return _isEcho;
    }

    private Vector2 Pixel(float x, float y) => new Vector2(x, y) * PixelDensity;

    private void Pause(bool isPaused, List<HostEvent> into)
    {
        // Several SDL events can announce the same change: a restore followed by a focus gain
        // yields just one Resumed.
        if (isPaused != _isPaused)
        {
            _isPaused = isPaused;
            into.Add(new HostEvent(isPaused ? HostEventKind.Paused : HostEventKind.Resumed));
        }
    }

    /// <summary>A finger keeps the lowest free number from 1 on until it is lifted. 0 is the mouse.</summary>
    private HostEvent Finger(HostEventKind kind, in SDL_TouchFingerEvent e)
    {
        int slot = _fingers.IndexOf(e.fingerID);
        if (slot < 0)
        {
            // If fingers A and B hold 1 and 2 and A is lifted, the next finger gets 1 while B
            // stays 2.
            slot = _fingers.IndexOf(null);
            if (slot < 0)
            {
                slot = _fingers.Count;
                _fingers.Add(null);
            }
        }

        bool isLifted = kind is HostEventKind.PointerUp or HostEventKind.PointerCancel;
        // A lifted finger frees its slot here, yet the event below still carries its number.
        _fingers[slot] = isLifted ? null : e.fingerID;
        // SDL gives finger positions as fractions of the window: x = 0.5 at a width of 1080
        // becomes 540.
        return new HostEvent(kind, slot + 1, new Vector2(e.x * PixelSize.Width, e.y * PixelSize.Height));
    }
}
