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
        canvas.ResetMatrix();
        DrawBackdrop(canvas, size);
        DrawScene(canvas, size, (origin, scale) => _renderer.Draw(canvas, gpu, origin, scale));
    }

    private static SKRect ScreenOn(SKSizeI size)
    {
        var (scale, origin) = ViewOn(size);
        return SKRect.Create(origin.X - ScreenSize.X * scale / 2, origin.Y - ScreenSize.Y * scale / 2, ScreenSize.X * scale, ScreenSize.Y * scale);
    }

    private void DrawScene(SKCanvas canvas, SKSizeI size, Action<SKPoint, float> draw)
    {
        Scene.SettleLayout();
        var (scale, origin) = ViewOn(size);
        int state = canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(ScreenOn(size));
        draw(origin, scale);
        canvas.RestoreToCount(state);
        canvas.ResetMatrix();
    }

    private void DrawBackdrop(SKCanvas canvas, SKSizeI size)
    {
        var screen = ScreenOn(size);
        if (screen.Width < size.Width - 1 || screen.Height < size.Height - 1)
        {
            using var glow = SKShader.CreateRadialGradient(new SKPoint(screen.MidX, screen.MidY), MathF.Max(size.Width, size.Height) * 0.6f, [Backdrop.Inner, Backdrop.Outer], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = glow };
            canvas.DrawPaint(paint);
        }
    }

    /// <summary>Shows the scene if it looks different; false if it does not.</summary>
    private bool Present()
    {
        bool isNew = Host.PixelSize != _drawnSize;
        bool changed = Scene.HasChanged || isNew;
        if (changed)
        {
            Scene.HasChanged = false;
            _drawnSize = Host.PixelSize;
            try
            {
                var surface = Host.BeginFrame();
                if (isNew)
                {
                    Scene.Underlay.Drop();
                    // The surface keeps what was drawn, and nothing covers the backdrop: without a GPU it costs more than the game.
                    DrawBackdrop(surface.Canvas, _drawnSize);
                }

                DrawScene(surface.Canvas, _drawnSize, (origin, scale) => _renderer.DrawNext(surface, origin, scale));
            }
            catch (Exception e)
            {
                Log.Error("The frame can't be drawn", e);
            }
        }

        Host.EndFrame(changed);
        return changed;
    }

    private static (float Scale, SKPoint Origin) ViewOn(SKSizeI size) =>
        (MathF.Min(size.Width / ScreenSize.X, size.Height / ScreenSize.Y), new SKPoint(size.Width / 2f, size.Height / 2f));
}
