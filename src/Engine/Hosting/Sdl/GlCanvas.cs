using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Studio.Engine;

/// <summary>Draws with the GPU through OpenGL.</summary>
internal sealed unsafe class GlCanvas : IWindowCanvas
{
    private const uint RendererName = 0x1F01;

    /// <summary>The limit of Skia's GPU cache. Its default of 256 MB doesn't draw any faster.</summary>
    private const long MostCachedBytes = 64 << 20;

    private static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "swrast", "software", "swiftshader", "gdi generic"];

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _gl;
    private readonly GRContext _context;
    private SKSurface? _surface;
    private SKSurface? _screen;
    private GRBackendRenderTarget? _target;
    private SKSizeI _size;

    private GlCanvas(SDL_Window* window, SDL_GLContextState* gl, GRContext context)
    {
        _window = window;
        _gl = gl;
        _context = context;
        context.SetResourceCacheLimit(MostCachedBytes);
        SDL_GL_SetSwapInterval(1);
    }

    /// <summary>Returns null if the window's OpenGL doesn't work, or if it is a software renderer and that wasn't requested.</summary>
    public static GlCanvas? TryCreate(SDL_Window* window, bool allowSoftware)
    {
        var gl = SDL_GL_CreateContext(window);
        if (gl is null)
        {
            return null;
        }

        if (allowSoftware || !IsSoftware())
        {
            // SkiaSharp crashes on the EGL functions of a context that wasn't created through EGL.
            using var functions = GRGlInterface.Create(static name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
            if (functions is not null && GRContext.CreateGl(functions) is { } context)
            {
                return new GlCanvas(window, gl, context);
            }
        }

        SDL_GL_DestroyContext(gl);
        return null;
    }

    public SKSurface Begin(SKSizeI size)
    {
        if (_surface is null || size != _size)
        {
            FreeSurfaces();
            _size = size;
            _target = new GRBackendRenderTarget(size.Width, size.Height, 0, 8, new GRGlFramebufferInfo(0, SKColorType.Rgba8888.ToGlSizedFormat()));
            _screen = SKSurface.Create(_context, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new InvalidOperationException("The GPU can't create a surface for the window.");
            // The back buffer loses its content when buffers are swapped, so frames are drawn on a separate surface.
            _surface = SKSurface.Create(_context, false, new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul))
                ?? throw new InvalidOperationException("The GPU can't create an offscreen surface.");
        }

        return _surface;
    }

    public void Show()
    {
        if (_surface is not null && _screen is not null)
        {
            _screen.Canvas.DrawSurface(_surface, 0, 0);
            _context.Flush();
            SDL_GL_SwapWindow(_window);
        }
    }

    public void Dispose()
    {
        FreeSurfaces();
        _context.Dispose();
        SDL_GL_DestroyContext(_gl);
    }

    private static bool IsSoftware()
    {
        var getString = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        string? name = getString is null ? null : Marshal.PtrToStringUTF8(getString(RendererName));
        return name is null || SoftwareRenderers.Any(part => name.Contains(part, StringComparison.OrdinalIgnoreCase));
    }

    private void FreeSurfaces()
    {
        _surface?.Dispose();
        _screen?.Dispose();
        _target?.Dispose();
        _surface = null;
        _screen = null;
        _target = null;
    }
}
