using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Studio.Engine;

/// <summary>Draws in memory and copies the picture to the window: the fastest way without a GPU.</summary>
internal sealed unsafe class MemoryCanvas : IWindowCanvas
{
    private readonly SDL_Window* _window;
    private SKSurface? _surface;
    private SKSizeI _size;
    private SDL_Surface* _picture;

    public MemoryCanvas(SDL_Window* window)
    {
        _window = window;
        // By default the picture is copied through OpenGL, which takes 5 ms instead of 0.5 ms on a software renderer.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    }

    public SKSurface Begin(SKSizeI size)
    {
        if (_surface is null || size != _size)
        {
            Free();
            _size = size;
            _surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
            using var pixels = _surface.PeekPixels();
            _picture = SDL_CreateSurfaceFrom(size.Width, size.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, pixels.GetPixels(), pixels.RowBytes);
        }

        return _surface;
    }

    public void Show()
    {
        var screen = SDL_GetWindowSurface(_window);
        if (screen is null)
        {
            // Some desktops only support the accelerated way.
            SDL_ResetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION);
            screen = SDL_GetWindowSurface(_window);
        }

        if (screen is not null && _picture is not null)
        {
            SDL_BlitSurface(_picture, null, screen, null);
            SDL_UpdateWindowSurface(_window);
        }
    }

    public void Dispose() => Free();

    private void Free()
    {
        SDL_DestroySurface(_picture);
        _picture = null;
        _surface?.Dispose();
        _surface = null;
    }
}
