using SkiaSharp;

namespace Studio.Engine;

/// <summary>How the scene comes onto the screen.</summary>
public sealed partial class EngineApp
{
    /// <summary>A window that keeps its size for so long is drawn sharply again.</summary>
    private const double SecondsToSettle = 0.12;

    private readonly Surroundings _surroundings = new();
    private SKSizeI _drawnSize;
    private SKSizeI _sceneSize;

    /// <summary>Holds the frame where it can't be drawn in place: at its old size, or behind a curtain that moves meanwhile.</summary>
    private SKSurface? _beside;

    private double _resizedAt;
    private bool _isStretched;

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

    /// <summary>The game's part of the window, in whole pixels: one that a dialog's curtain covers by half would shine at the edge.</summary>
    private static SKRect ScreenOn(SKSizeI size)
    {
        const float Inexact = 0.01f;
        var (scale, origin) = ViewOn(size);
        var half = ScreenSize * scale / 2;
        return new(
            MathF.Ceiling(origin.X - half.X - Inexact),
            MathF.Ceiling(origin.Y - half.Y - Inexact),
            MathF.Floor(origin.X + half.X + Inexact),
            MathF.Floor(origin.Y + half.Y + Inexact));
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

    private static bool HasRoomBeside(SKSizeI size)
    {
        var screen = ScreenOn(size);
        return screen.Width < size.Width - 1 || screen.Height < size.Height - 1;
    }

    private void DrawBackdrop(SKCanvas canvas, SKSizeI size)
    {
        var screen = ScreenOn(size);
        if (HasRoomBeside(size) && !_surroundings.Draw(canvas, screen, size))
        {
            canvas.Save();
            canvas.ClipRect(screen, SKClipOperation.Difference);
            using var glow = SKShader.CreateRadialGradient(new SKPoint(screen.MidX, screen.MidY), MathF.Max(size.Width, size.Height) * 0.6f, [Backdrop.Inner, Backdrop.Outer], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = glow };
            canvas.DrawPaint(paint);
            canvas.Restore();
        }
    }

    /// <summary>Shows the scene if it looks different; false if it does not.</summary>
    private bool Present()
    {
        if (_skipsDrawing || IsPaused || ++_framesSinceDrawing < FramesPerDrawing)
        {
            Host.EndFrame(changed: false);
            return false;
        }

        _framesSinceDrawing = 0;
        double start = MachineTime.Seconds;
        bool isNew = Host.PixelSize != _drawnSize;
        if (isNew)
        {
            // While a window is being resized, the game goes on at its old size and is stretched: to draw all its pictures anew
            // takes longer than a frame.
            _isStretched = _drawnSize != default;
            _resizedAt = Clock.RealTime;
            _sceneSize = _isStretched ? _sceneSize : Host.PixelSize;
            _drawnSize = Host.PixelSize;
        }

        bool isAtRest = _isStretched && Clock.RealTime - _resizedAt > SecondsToSettle;
        bool moves = Scene.HasChanged || isNew || isAtRest;
        bool follows = HasRoomBeside(_drawnSize) && _surroundings.IsDue(ScreenOn(_drawnSize), _drawnSize, moves, Clock.RealTime);
        bool changed = moves || follows;
        if (changed)
        {
            Scene.HasChanged = false;
            try
            {
                var surface = Host.BeginFrame();
                if (moves)
                {
                    Draw(surface, isNew, isAtRest);
                }

                if (follows)
                {
                    _surroundings.Follow(surface, ScreenOn(_drawnSize), _drawnSize, moves, Clock.RealTime);
                }
            }
            catch (Exception e)
            {
                _renderer.Forget();
                Log.Error("The frame can't be drawn", e);
            }
        }

        Host.EndFrame(changed);
        Curtain?.Rest(_renderer);
        _nextDrawing = MachineTime.Seconds + 3 * (MachineTime.Seconds - start);
        return changed;
    }

    private void Draw(SKSurface surface, bool isNew, bool isAtRest)
    {
        if (isAtRest)
        {
            _isStretched = false;
            _sceneSize = _drawnSize;
            _beside?.Dispose();
            _beside = null;
            _renderer.Forget();
            Sprite.ForgetSizes();
            SurfacePictures.All.Clear();
        }

        if (isNew)
        {
            // The surface keeps what was drawn, and nothing covers the backdrop: without a GPU it costs more than the game.
            DrawBackdrop(surface.Canvas, _drawnSize);
        }

        bool isBeside = _isStretched || Curtain is not null;
        if (isBeside && _beside is null)
        {
            _renderer.Forget();
            _beside = SceneRenderer.CreateSurface(_sceneSize, surface.Context);
        }
        else if (!isBeside && _beside is not null)
        {
            // The next frame goes on from this one.
            CopyBeside(surface);
            _beside.Dispose();
            _beside = null;
        }

        var target = _beside ?? surface;
        DrawScene(target.Canvas, _sceneSize, (origin, scale) => _renderer.DrawNext(target, origin, scale));
        if (_beside is not null)
        {
            CopyBeside(surface);
        }
    }

    private void CopyBeside(SKSurface surface)
    {
        using var picture = _beside!.Snapshot();
        surface.Canvas.DrawImage(picture, ScreenOn(_sceneSize), ScreenOn(_drawnSize), new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>Frees what may live on the GPU, as long as that is there.</summary>
    private void DisposeDrawing()
    {
        _renderer.Forget();
        _beside?.Dispose();
    }

    private static (float Scale, SKPoint Origin) ViewOn(SKSizeI size) =>
        (MathF.Min(size.Width / ScreenSize.X, size.Height / ScreenSize.Y), new SKPoint(size.Width / 2f, size.Height / 2f));
}
