/*
 * Checks how SdlHost turns SDL's events into HostEvents, and that it draws, keeps its picture and
 * handles the clipboard. Push puts a made-up event into SDL's queue and Poll lets the host
 * translate all that are waiting. The groups of events in the long test build on each other,
 * because the host remembers pressed buttons, fingers and whether it is paused. The hint for the
 * video driver must be set before a host is created.
 */
using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Studio.Engine.Tests;

/// <summary>Tests the window's host with SDL's dummy video driver and the events that a real one would send.</summary>
public sealed unsafe class SdlHostTest
{
    [Fact]
    public void The_window_draws_and_reports_mouse_touch_keyboard_and_text_input()
    {
        // No driver has this name, so creating the window must fail, with a message of a single
        // line.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "nothing");
        Assert.DoesNotContain('\n', Assert.Throws<NoDisplayException>(() => new SdlHost(new WindowSettings("Test"))).Message);

        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy");
        using var host = new SdlHost(new WindowSettings("Test") { IconPath = AssetFolder.Default.Find("icons/die", ".webp") });
        Assert.False(host.UsesGpu);
        // SDL switches the screen saver off by default, so the host must have allowed it again.
        Assert.True(SDL_ScreenSaverEnabled());
        // 0.5625 is 9 / 16, the upright shape of the window.
        Assert.Equal(0.5625, host.PixelSize.Width / (double)host.PixelSize.Height, 0.01);

        host.BeginFrame().Canvas.Clear(SKColors.Red);
        host.EndFrame(true);
        // A new frame must still show what the last one drew.
        using (var kept = host.BeginFrame().Snapshot())
        using (var bitmap = SKBitmap.FromImage(kept))
        {
            Assert.Equal(SKColors.Red, bitmap.GetPixel(5, 5));
        }

        // Discards the events that creating the window caused, so that the comparisons below see
        // only pushed ones.
        Poll(host);
        // Fingers report their place as a fraction of the window, which the host has to multiply
        // by this size.
        var size = new Vector2(host.PixelSize.Width, host.PixelSize.Height);

        Push(new SDL_Event { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 10, y = 20 } });
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT));
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, SDLButton.SDL_BUTTON_LEFT));
        // A worn mouse button sends a second click immediately, which must be ignored. A real second click comes later.
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT));
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, SDLButton.SDL_BUTTON_LEFT));
        // A press 60 ms later counts as a real second click, so two pairs of down and up are
        // expected from the three pushed.
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT, later: 60));
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, SDLButton.SDL_BUTTON_LEFT, later: 90));
        // Neither this press nor the next may be reported: one is the right button, and the other
        // is a mouse event that SDL derives from a touch, which the finger events already cover.
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_RIGHT));
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT, SDL_TOUCH_MOUSEID));
        Assert.Equal(
            [
                new HostEvent(HostEventKind.PointerMove, 0, new Vector2(10, 20)),
                new HostEvent(HostEventKind.PointerDown, 0, new Vector2(30, 40)),
                new HostEvent(HostEventKind.PointerUp, 0, new Vector2(30, 40)),
                new HostEvent(HostEventKind.PointerDown, 0, new Vector2(30, 40)),
                new HostEvent(HostEventKind.PointerUp, 0, new Vector2(30, 40)),
            ],
            Poll(host));

        // The button is released outside the window, which receives no event for it.
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT, later: 200));
        // Leaving the window reports nothing by itself, as the button may still be held.
        Push(new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE } });
        // The button is still held here, so this is an ordinary move.
        Push(new SDL_Event { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, state = SDL_MouseButtonFlags.SDL_BUTTON_LMASK, x = 10, y = 20 } });
        // No button is held any more, which reveals the missed release. The host must cancel the
        // press before it reports the move.
        Push(new SDL_Event { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 10, y = 20 } });
        Assert.Equal(
            [HostEventKind.PointerDown, HostEventKind.PointerMove, HostEventKind.PointerCancel, HostEventKind.PointerMove],
            Poll(host).Select(e => e.Kind));

        // Pointer 0 is the mouse, and fingers get the lowest free number from 1. Finger 900
        // becomes 1 and 901 becomes 2; when 900 is lifted, 902 takes over 1.
        Push(Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 900, 0.5f, 0.25f));
        Push(Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 901, 1, 1));
        Push(Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 900, 0.5f, 0.5f));
        Push(Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 902, 0, 0));
        Push(Finger(SDL_EventType.SDL_EVENT_FINGER_CANCELED, 901, 0, 0));
        Assert.Equal(
            [
                new HostEvent(HostEventKind.PointerDown, 1, size * new Vector2(0.5f, 0.25f)),
                new HostEvent(HostEventKind.PointerDown, 2, size),
                new HostEvent(HostEventKind.PointerUp, 1, size * 0.5f),
                new HostEvent(HostEventKind.PointerDown, 1, default),
                new HostEvent(HostEventKind.PointerCancel, 2, default),
            ],
            Poll(host));

        // The GUI key, which is Command on a Mac, counts as Control, and left and right modifiers
        // are the same.
        Push(Press(SDL_Keycode.SDLK_V, SDL_Keymod.SDL_KMOD_LGUI | SDL_Keymod.SDL_KMOD_RSHIFT));
        // Enter on the number pad is reported as the normal Enter key.
        Push(Press(SDL_Keycode.SDLK_KP_ENTER, 0));
        // The key is held down after it has toggled full-screen mode.
        Push(Press(SDL_Keycode.SDLK_RETURN, SDL_Keymod.SDL_KMOD_LALT, repeats: true));
        // The window was not minimised, so this must not report a resume.
        Push(new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_RESTORED } });
        Push(new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED } });
        Push(new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_RESTORED } });
        Push(new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED } });
        // Gaining focus while paused must resume first, as some systems may send no restored
        // event. Hence Resumed comes before FocusGained.
        Push(new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED } });
        Push(new SDL_Event { quit = new() { type = SDL_EventType.SDL_EVENT_QUIT } });
        // The event holds only a pointer to the text, so the memory must stay fixed until Poll has
        // read it. SDL's text ends with a zero byte.
        fixed (byte* text = "é😀\0"u8)
        {
            Push(new SDL_Event { text = new() { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = text } });
            Assert.Equal(
                [
                    new HostEvent(HostEventKind.KeyDown, Key: Key.V, Modifiers: KeyModifiers.Control | KeyModifiers.Shift),
                    new HostEvent(HostEventKind.KeyDown, Key: Key.Enter),
                    new HostEvent(HostEventKind.Paused),
                    new HostEvent(HostEventKind.Resumed),
                    new HostEvent(HostEventKind.Paused),
                    new HostEvent(HostEventKind.Resumed),
                    new HostEvent(HostEventKind.FocusGained),
                    new HostEvent(HostEventKind.Quit),
                    new HostEvent(HostEventKind.Text, Text: "é😀"),
                ],
                Poll(host));
        }

        host.Clipboard = "copied";
        Assert.Equal("copied", host.Clipboard);
        // Setting null empties the clipboard, which then reads as null rather than as an empty
        // text.
        host.Clipboard = null;
        Assert.Null(host.Clipboard);
    }

    [Fact]
    public void Opening_the_audio_mixer_initialises_the_SDL_audio_system()
    {
        using var sound = new AudioMixer(SoundStore.Default, new EngineLog { ToConsole = false });
        sound.Open();
        // The result holds the flags of those requested systems that are running, so 0 would mean
        // that Open did not start the audio.
        Assert.NotEqual(default, SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO));
    }

    /// <summary>
    /// Makes a button event at (30, 40). SDL's timestamps are in nanoseconds, so "later", in
    /// milliseconds, is multiplied by a million; this simulates a pause without waiting.
    /// </summary>
    private static SDL_Event Button(SDL_EventType type, SDLButton button, SDL_MouseID which = 0, ulong later = 0) =>
        new() { button = new() { type = type, timestamp = SDL_GetTicksNS() + later * 1_000_000, button = (byte)button, down = type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, x = 30, y = 40, which = which } };

    private static SDL_Event Finger(SDL_EventType type, ulong finger, float x, float y) =>
        new() { tfinger = new() { type = type, fingerID = (SDL_FingerID)finger, x = x, y = y } };

    private static SDL_Event Press(SDL_Keycode key, SDL_Keymod modifiers, bool repeats = false) =>
        new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = key, mod = modifiers, down = true, repeat = repeats } };

    /// <summary>
    /// SDL returns false if the event was filtered out or the queue was full, which would make the
    /// later comparison misleading.
    /// </summary>
    private static void Push(SDL_Event e) => Assert.True(SDL_PushEvent(&e));

    /// <summary>
    /// Returns the host events since the last call, in their order, and leaves the queue empty for
    /// the next group.
    /// </summary>
    private static List<HostEvent> Poll(SdlHost host)
    {
        var events = new List<HostEvent>();
        host.PollEvents(events);

        // SDL reports audio devices at any time after another test has started the sound.
        events.RemoveAll(e => e.Kind == HostEventKind.AudioDeviceChanged);
        return events;
    }
}
