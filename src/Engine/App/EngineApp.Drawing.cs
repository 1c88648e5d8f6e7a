using SkiaSharp;

namespace Studio.Engine;

/// <summary>How the scene comes onto the screen.</summary>
public sealed partial class EngineApp
{
    private SKSizeI _drawnSize;

    /// <summary>Pixels of the surface per canvas unit, and the pixel of the scene's origin.</summary>
    public (float Scale, SKPoint Origin) View => ViewOn(Host.PixelSize);

    /// <summary>Draws the scene as it is now on any surface of the screen's proportions.</summary>
    public void DrawTo(SKSurface surface, SKSizeI size) => DrawTo(surface.Canvas, size, surface.Context);

    /// <inheritdoc cref="DrawTo(SKSurface, SKSizeI)"/>
    public void DrawTo(SKCanvas canvas, SKSizeI size, GRRecordingContext? gpu = null)
    {
        Scene.SettleLayout();
        var (scale, origin) = ViewOn(size);
        canvas.ResetMatrix();
        var screen = SKRect.Create(origin.X - ScreenSize.X * scale / 2, origin.Y - ScreenSize.Y * scale / 2, ScreenSize.X * scale, ScreenSize.Y * scale);
        int state = canvas.Save();
        DrawBackdrop(canvas, size, screen);
        canvas.ClipRect(screen);
        _renderer.Draw(canvas, gpu, origin, scale);
        canvas.RestoreToCount(state);
        canvas.ResetMatrix();
    }

    private void DrawBackdrop(SKCanvas canvas, SKSizeI size, SKRect screen)
    {
        if (screen.Width >= size.Width - 1 && screen.Height >= size.Height - 1)
        {
            canvas.Clear(Backdrop.Outer);
            return;
        }

        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new SKPoint(screen.MidX, screen.MidY), MathF.Max(size.Width, size.Height) * 0.6f, [Backdrop.Inner, Backdrop.Outer], SKShaderTileMode.Clamp),
        };
        canvas.DrawPaint(paint);
    }

    private void Present()
    {
        bool changed = Scene.HasChanged || Host.PixelSize != _drawnSize;
        if (changed)
        {
            Scene.HasChanged = false;
            _drawnSize = Host.PixelSize;
            try
            {
                DrawTo(Host.BeginFrame(), _drawnSize);
            }
            catch (Exception e)
            {
                Log.Error("The frame can't be drawn", e);
            }
        }

        Host.EndFrame(changed);
    }

    private static (float Scale, SKPoint Origin) ViewOn(SKSizeI size) =>
        (MathF.Min(size.Width / ScreenSize.X, size.Height / ScreenSize.Y), new SKPoint(size.Width / 2f, size.Height / 2f));
}
