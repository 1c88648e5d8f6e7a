using SkiaSharp;

namespace Studio.Engine;

/// <summary>Draws the scene onto the screen.</summary>
public sealed partial class EngineApp
{
    /// <summary>Once a window has kept its size for this long, it is drawn sharply again.</summary>
    private const double SecondsToSettle = 0.12;

    private readonly Surroundings _surroundings = new();
    private SKSizeI _drawnSize;
    private SKSizeI _sceneSize;

    /// <summary>Holds the frame when it can't be drawn directly: while it is drawn at its old size, or behind a moving curtain.</summary>
    private SKSurface? _beside;

    private double _resizedAt;
    private bool _isStretched;

    /// <summary>Surface pixels per canvas unit, and the pixel at the scene's origin.</summary>
    public (float Scale, SKPoint Origin) View => ViewOn(Host.PixelSize);

    /// <summary>Draws the current scene on any surface with the screen's proportions.</summary>
    public void DrawTo(SKSurface surface, SKSizeI size) => DrawTo(surface.Canvas, size, surface.Context);

    /// <inheritdoc cref="DrawTo(SKSurface, SKSizeI)"/>
    public void DrawTo(SKCanvas canvas, SKSizeI size, GRRecordingContext? gpu = null)
    {
        canvas.ResetMatrix();
        DrawBackdrop(canvas, size);
        DrawScene(canvas, size, (origin, scale) => _renderer.Draw(canvas, gpu, origin, scale));
    }

    /// <summary>The game's area of the window in whole pixels: a pixel that a dialog's dimmer only half covers would shine at the edge.</summary>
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

    /// <summary>Presents the scene if its look has changed. Returns false if it hasn't.</summary>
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
            // While a window is being resized, the game keeps drawing at its old size and is stretched: redrawing all cached pictures takes longer
            // than a frame.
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
            // The surface keeps its content and nothing covers the backdrop, so it isn't redrawn: without a GPU it costs more than the game itself.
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
            // The next frame builds on this one.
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

    /// <summary>Frees what may be in GPU memory while the GPU context still exists.</summary>
    private void DisposeDrawing()
    {
        _renderer.Forget();
        _beside?.Dispose();
    }

    private static (float Scale, SKPoint Origin) ViewOn(SKSizeI size) =>
        (MathF.Min(size.Width / ScreenSize.X, size.Height / ScreenSize.Y), new SKPoint(size.Width / 2f, size.Height / 2f));
}
