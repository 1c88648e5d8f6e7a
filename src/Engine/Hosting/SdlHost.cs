/*
 * Runs the game's window on SDL: input, frames, clipboard, links, file dialogs and text input. The
 * constructor starts SDL's video part and opens a hidden window with either a GPU canvas or a
 * memory canvas; the rest of the class works on that pair. BeginFrame hands out the canvas's
 * surface and EndFrame presents it, showing the window with the first changed frame. ReadSize
 * keeps the pixel size and density in step with the window and shares them with the event
 * translator.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Studio.Engine;

/// <summary>A desktop window. F11 and Alt+Enter toggle full screen.</summary>
public sealed unsafe class SdlHost : IHost
{
    private readonly SdlEvents _events = new();
    private readonly IWindowCanvas _canvas;
    private readonly QuitSignals _signals = new();
    /// <summary>
    /// Set by OpenWindow, and null again after Dispose, which uses that to ignore a second call.
    /// </summary>
    private SDL_Window* _window;

    public SdlHost(WindowSettings settings)
    {
        SDL_SetAppMetadata(settings.Title, default, default);
        // Stops SDL from also reporting each touch as mouse input, which would make one tap arrive
        // twice.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        // The click that brings the window to the front also clicks what is under the mouse.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new NoDisplayException(SDL_GetError() ?? "unknown reason");
        }

        // Assigns _window as well, so it must come before the calls below that use the window.
        _canvas = OpenWindow(settings);
        SetIcon(settings.IconPath);
        SDL_SetWindowMinimumSize(_window, 180, 320);
        IsFullscreen = settings.IsFullscreen;
        SDL_SetWindowTitle(_window, settings.Title);
        ReadSize();
    }

    public SKSizeI PixelSize { get; private set; }

    public bool IsHeadless => false;

    /// <summary>Whether frames are drawn by a GPU.</summary>
    public bool UsesGpu => _canvas is GlCanvas;

    public bool IsFullscreen
    {
        // Asks the window itself instead of a stored flag, so a change made by the desktop is seen
        // too.
        get => (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(_window, value);
    }

    public string? Clipboard
    {
        get => SDL_HasClipboardText() ? SDL_GetClipboardText() : null;
        set => SDL_SetClipboardText(value ?? "");
    }

    /// <summary>Puts the window above all others, also when it was minimised.</summary>
    public void BringToFront()
    {
        if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
        {
            // Only for minimised windows: restoring a maximised one would return it to its former size.
            SDL_RestoreWindow(_window);
        }

        SDL_RaiseWindow(_window);
    }

    public void PollEvents(List<HostEvent> into)
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            switch (e.Type)
            {
                // The first press flips the state, since it is XORed with true; a held key's
                // repeats XOR with false and leave it as it is.
                case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullscreenKey(e.key):
                    // The key still belongs to the window while it is held: the game must not treat it as its own Enter.
                    IsFullscreen ^= !e.key.repeat;
                    continue;
                // Presents the existing canvas content again; no new frame is drawn and the engine
                // gets no event.
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    _canvas.Show();
                    continue;
                // The size is read before the event goes on to Translate, which then works with
                // the new size and density.
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                    ReadSize();
                    break;
            }

            _events.Translate(e, into);
        }

        // A quit request from outside the event queue joins the list as an ordinary Quit event,
        // behind the events just polled.
        if (_signals.TakeRequest())
        {
            into.Add(new HostEvent(HostEventKind.Quit));
        }
    }

    /// <summary>
    /// Passing null leaves the event in the queue for PollEvents. Fractions of a millisecond are
    /// cut off, so 0.0005 seconds doesn't wait at all.
    /// </summary>
    public void WaitForEvent(double seconds) => SDL_WaitEventTimeout(null, (int)(seconds * 1000));

    public SKSurface BeginFrame() => _canvas.Begin(PixelSize);

    public void EndFrame(bool changed)
    {
        if (!changed)
        {
            return;
        }

        _canvas.Show();
        if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_HIDDEN) != 0)
        {
            // The window is shown once it has its first frame, so that it never appears empty.
            SDL_ShowWindow(_window);
            // Presents once more, because what was presented to a hidden window need not appear
            // when it is shown.
            _canvas.Show();
        }
    }

    public bool OpenUrl(string url)
    {
        // The check comes first, so an address that CanOpen refuses is never passed to the
        // desktop.
        if (WebAddress.CanOpen(url) && SDL_OpenURL(url))
        {
            return true;
        }

        EngineApp.CurrentOrNull?.Log.Warning($"The address {url} can't be opened");
        return false;
    }

    public Task<string?> PickFile(string title, IReadOnlyList<string> extensions) => SdlFilePicker.Pick((nint)_window, title, extensions);

    public void StartTextInput(SKRect area)
    {
        // Converts pixels to window units: at a density of 2, a left edge of 300 becomes 150.
        // ReadSize keeps the density at 0.1 or more, so this can't divide by zero.
        float scale = 1 / _events.PixelDensity;
        var place = new SDL_Rect { x = (int)(area.Left * scale), y = (int)(area.Top * scale), w = (int)(area.Width * scale), h = (int)(area.Height * scale) };
        SDL_SetTextInputArea(_window, &place, 0);
        SDL_StartTextInput(_window);
    }

    public void StopTextInput() => SDL_StopTextInput(_window);

    public void Dispose()
    {
        if (_window is not null)
        {
            _signals.Dispose();
            // The canvas draws into the window, so it goes first, then the window, and SDL's video
            // part last.
            _canvas.Dispose();
            SDL_DestroyWindow(_window);
            _window = null;
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        }
    }

    private static bool IsFullscreenKey(in SDL_KeyboardEvent e) =>
        e.key == SDL_Keycode.SDLK_F11 || (e.key == SDL_Keycode.SDLK_RETURN && (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

    /// <summary>Returns the window's size on this desktop: scaled like other windows, and small enough to fit on the screen.</summary>
    private static SKSizeI Fit(int width, int height)
    {
        const int TitleBar = 40;
        var display = SDL_GetPrimaryDisplay();
        float scale = Math.Max(1, SDL_GetDisplayContentScale(display));
        SDL_Rect room;
        if (SDL_GetDisplayUsableBounds(display, &room))
        {
            // The scale may drop below 1 here on a small screen. For 540 x 960 at a content scale
            // of 2 with 2560 x 1480 usable, the height allows (1480 - 40) / 960 = 1.5, which gives
            // 810 x 1440.
            scale = Math.Min(scale, Math.Min(room.w / (float)width, (room.h - TitleBar) / (float)height));
        }

        return new SKSizeI((int)(width * scale), (int)(height * scale));
    }

    /// <summary>
    /// Tries OpenGL unless "software" is asked for, and falls back to a memory canvas if that
    /// fails, even for "gl".
    /// </summary>
    private IWindowCanvas OpenWindow(WindowSettings settings)
    {
        var size = Fit(settings.Width, settings.Height);
        const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        if (settings.Renderer != "software")
        {
            // SDL applies GL attributes when it creates the window, so this can't move below the
            // next call.
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            _window = SDL_CreateWindow("", size.Width, size.Height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (_window is not null)
            {
                if (GlCanvas.TryCreate(_window, allowSoftware: settings.Renderer == "gl") is { } gpu)
                {
                    return gpu;
                }

                // This window was made for OpenGL; the memory canvas gets a plain one.
                SDL_DestroyWindow(_window);
            }
        }

        _window = SDL_CreateWindow("", size.Width, size.Height, Flags);
        if (_window is null)
        {
            // The reason is read before shutting down, which could replace it. The constructor
            // fails here, so nobody could call Dispose to do the shutdown.
            string reason = SDL_GetError() ?? "unknown reason";
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
            throw new NoDisplayException(reason);
        }

        return new MemoryCanvas(_window);
    }

    private void SetIcon(string? path)
    {
        using var picture = path is null || !File.Exists(path) ? null : SKBitmap.Decode(path, new SKImageInfo(128, 128, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (picture is not null)
        {
            // The surface uses the bitmap's pixels without copying them, so the bitmap must live
            // until the surface is destroyed. Its decoded colour type has to match the pixel
            // format named here.
            var icon = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PIXELFORMAT_RGBA32, picture.GetPixels(), picture.RowBytes);
            SDL_SetWindowIcon(_window, icon);
            SDL_DestroySurface(icon);
        }
    }

    private void ReadSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        // At least 1 x 1, so that a canvas is never asked for an empty surface.
        PixelSize = new SKSizeI(Math.Max(1, width), Math.Max(1, height));
        _events.PixelSize = PixelSize;
        _events.PixelDensity = Math.Max(0.1f, SDL_GetWindowPixelDensity(_window));
    }
}
