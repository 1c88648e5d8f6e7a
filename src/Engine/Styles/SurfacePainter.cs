/*
 * Turns a surface style and size into a list of ready drawing steps and replays them on a canvas.
 * The constructor fills the list once through Build, from the shadow at the bottom to the line on
 * top. PaintKept asks FindKept for a finished picture; on a miss, FindKept may run Paint on an
 * off-screen surface and store the result in SurfacePictures.All, which all painters share. If
 * PaintKept returns false it has drawn nothing, and the caller still has to call Paint. Pictures
 * show the surface unpressed and unlit.
 */
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Paints surface styles. It keeps the paints for one style and size, so that repeated drawing allocates nothing.</summary>
internal sealed class SurfacePainter : IDisposable
{
    private readonly SurfaceStyle _style;
    private readonly SKSize _size;
    private readonly List<Step> _steps = [];

    /// <summary>The fraction of a pixel in the position where the surface was last drawn.</summary>
    private SKPoint? _phase;

    public SurfacePainter(SurfaceStyle style, SKSize size)
    {
        _style = style;
        _size = size;
        Build();
    }

    public bool Fits(SurfaceStyle style, SKSize size) => ReferenceEquals(style, _style) && size == _size;

    /// <summary>
    /// Paints an idle surface through a cached picture, shared by all surfaces of this style and size. Returns false if caching isn't worthwhile.
    /// </summary>
    public bool PaintKept(SKCanvas canvas, float pixelsPerUnit, float alpha)
    {
        if (FindKept(canvas.TotalMatrix, pixelsPerUnit, out var pixel) is not { } picture)
        {
            return false;
        }

        int state = canvas.Save();
        // The picture is in device pixels and its start is a device position, so the canvas's
        // scale and offset must not apply again.
        canvas.ResetMatrix();
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(alpha * 255)) };
        canvas.DrawImage(picture, pixel.X, pixel.Y, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        canvas.RestoreToCount(state);
        return true;
    }

    /// <summary>
    /// Returns the cached picture shared by all surfaces of this style and size, and the pixel at which it starts. Returns null if caching isn't
    /// worthwhile, as for a moving surface: each frame would leave a picture of its own.
    /// </summary>
    public SKImage? FindKept(in SKMatrix place, float pixelsPerUnit, out SKPointI start)
    {
        start = default;
        bool isUpright = place is { SkewX: 0, SkewY: 0 } && place.ScaleX == pixelsPerUnit && place.ScaleY == pixelsPerUnit;
        if (!isUpright || (_steps.Count < 2 && _style.Shadow.Alpha == 0))
        {
            return null;
        }

        float reach = _style.Overhang;
        var corner = new SKPoint(place.TransX - reach * pixelsPerUnit, place.TransY - reach * pixelsPerUnit);
        start = new SKPointI((int)MathF.Floor(corner.X), (int)MathF.Floor(corner.Y));
        var pixel = new SKPoint(start.X, start.Y);
        // The fraction is part of the key because it changes how edges are smoothed. Without
        // overhang, a TransX of 10.5 gives start 10 and phase 0.5; at 25.5 the same picture serves
        // again.
        var phase = corner - pixel;
        // The first call has no last phase and counts as idle. Moving only prevents storing a new
        // picture: one already kept for this phase is still returned.
        bool isMoving = _phase is { } last && last != phase;
        _phase = phase;
        var key = new SurfacePictures.Key(_style, _size, pixelsPerUnit, phase);
        var picture = SurfacePictures.All.Find(key);
        if (picture is null && !isMoving)
        {
            // The two extra pixels leave room for the phase, which shifts the content by up to
            // one. A width of 100 with an overhang of 5 at 2 pixels per unit gives 222.
            var size = new SKSizeI((int)MathF.Ceiling((_size.Width + 2 * reach) * pixelsPerUnit) + 2, (int)MathF.Ceiling((_size.Height + 2 * reach) * pixelsPerUnit) + 2);
            using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            // This offset equals the overhang in pixels plus the phase. It must come before the
            // scale, as it is measured in pixels.
            surface.Canvas.Translate(place.TransX - pixel.X, place.TransY - pixel.Y);
            surface.Canvas.Scale(pixelsPerUnit);
            // Alpha isn't part of the key: PaintKept applies it when drawing, so one picture
            // serves a whole fade.
            Paint(surface.Canvas, 0, 1);
            picture = surface.Snapshot();
            SurfacePictures.All.Add(key, picture);
        }

        return picture;
    }

    /// <summary>Paints the surface with its face pressed by a share (0 to 1) of its depth.</summary>
    public void Paint(SKCanvas canvas, float pressed, float alpha, bool isLit = false)
    {
        float down = _style.Depth * pressed;
        bool fades = alpha < 0.999f;
        // Light would add a second shape and a path needs its clip, so both take the layer below.
        // The press can be ignored: a positive depth adds an edge step, so a lone moving step has
        // none.
        if (fades && _steps is [{ Path: null }] && !isLit)
        {
            // A single shape is faded by its paint: a layer for the whole screen, as for a dialog's dimmer, takes longer than a frame.
            var step = _steps[0];
            var color = step.Paint.Color;
            // Scales the alpha the style already has: 200 at 0.5 becomes 100. The step is reused,
            // so without resetting the colour, fades would add up.
            step.Paint.Color = color.WithAlpha((byte)MathF.Round(color.Alpha * alpha));
            canvas.DrawRoundRect(step.Shape, step.Paint);
            step.Paint.Color = color;
            return;
        }

        if (fades)
        {
            float reach = _style.Overhang;
            using var layer = new SKPaint { Color = SKColors.White.WithAlpha((byte)(alpha * 255)) };
            // The layer fades the overlapping steps as one. Faded singly, the edge and rim would
            // show through the face. The Restore at the end of the method closes it.
            canvas.SaveLayer(new SKRect(-reach, -reach, _size.Width + reach, _size.Height + reach), layer);
        }

        foreach (var step in _steps)
        {
            // The face sinks while the shadow and edge stay: a depth of 8 pressed by 0.5 shifts
            // the moving steps by 4.
            bool moves = step.Moves && down != 0;
            if (moves)
            {
                canvas.Translate(0, down);
            }

            if (step.Path is not null)
            {
                // Rays can reach beyond the face, so they are cut to its rounded shape. The clip
                // is set after the shift and so moves along.
                canvas.Save();
                canvas.ClipRoundRect(step.Shape, antialias: true);
                canvas.DrawPath(step.Path, step.Paint);
                canvas.Restore();
            }
            else
            {
                canvas.DrawRoundRect(step.Shape, step.Paint);
            }

            if (moves)
            {
                canvas.Translate(0, -down);
            }
        }

        // An invisible surface isn't lit either. It may cover the whole screen just to receive taps.
        if (isLit && _steps.Count > 0)
        {
            using var light = new SKPaint { Color = SKColors.White.WithAlpha(36), IsAntialias = true };
            canvas.DrawRoundRect(SKRect.Create(0, down, _size.Width, _size.Height), _style.Radius, _style.Radius, light);
        }

        if (fades)
        {
            canvas.Restore();
        }
    }

    public void Dispose()
    {
        foreach (var step in _steps)
        {
            step.Paint.Shader?.Dispose();
            step.Paint.Dispose();
            step.Shape.Dispose();
            step.Path?.Dispose();
        }
    }

    private void Build()
    {
        var s = _style;
        var rect = SKRect.Create(_size);
        // Capped at half the shorter side: 30 on a surface of 200 by 40 becomes 20. Later steps
        // subtract from this capped value.
        float radius = MathF.Min(s.Radius, MathF.Min(rect.Width, rect.Height) / 2);
        if (s.Shadow.Alpha > 0)
        {
            float inset = s.Depth > 0 ? 4 : 0;
            var shade = new SKRect(rect.Left + inset, rect.Top + s.Depth + s.ShadowDrop, rect.Right - inset, rect.Bottom + s.Depth + s.ShadowDrop);
            Add(shade, radius, new SKPaint { Color = s.Shadow, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, s.ShadowBlur / 2) });
        }

        if (s.Depth > 0)
        {
            Add(new SKRect(rect.Left, rect.Top + s.Depth, rect.Right, rect.Bottom + s.Depth), radius, new SKPaint { Color = s.Edge });
        }

        if (s.RimWidth > 0)
        {
            Add(rect, radius, new SKPaint { Color = s.Rim }, moves: true);
            // The rim is a filled shape whose middle the face covers. From here on, rect and
            // radius describe the inner area, for the rays, gloss and line too.
            rect.Inflate(-s.RimWidth, -s.RimWidth);
            radius = MathF.Max(0, radius - s.RimWidth);
        }

        if (s.Face.Length > 0)
        {
            Add(rect, radius, new SKPaint { Color = s.Face[0], Shader = Gradient(rect, s.Face, s.Diagonal) }, moves: true);
        }

        if (s.Rays.Alpha > 0)
        {
            AddRays(rect, radius);
        }

        if (s.Gloss)
        {
            float inset = MathF.Min(10, rect.Height * 0.07f);
            // At a height of 100 the inset is 7 and the gloss runs from 7 to 48. If the inset
            // exceeds the radius, Add raises the negative result to 0.
            var gloss = new SKRect(rect.Left + inset, rect.Top + inset, rect.Right - inset, rect.Top + rect.Height * 0.48f);
            Add(gloss, MathF.Min(radius - inset, gloss.Height / 2), new SKPaint { Shader = Gradient(gloss, [SKColors.White.WithAlpha(130), SKColors.White.WithAlpha(30)], false) }, moves: true);
        }

        if (s.LineWidth > 0)
        {
            // A stroke is centred on its path, so a width of 2 moves the path in by 1 to keep the
            // outer side on the border.
            rect.Inflate(-s.LineWidth / 2, -s.LineWidth / 2);
            Add(rect, radius - s.LineWidth / 2, new SKPaint
            {
                Color = s.Line,
                Style = SKPaintStyle.Stroke,
                StrokeWidth = s.LineWidth,
                StrokeCap = SKStrokeCap.Round,
                PathEffect = s.Dash.Length > 1 ? SKPathEffect.CreateDash(s.Dash, 0) : null,
            }, moves: true);
        }
    }

    private void AddRays(SKRect rect, float radius)
    {
        var s = _style;
        var center = new SKPoint(rect.Left + rect.Width * s.RayCenter[0], rect.Top + rect.Height * s.RayCenter[1]);
        float reach = s.RayRadius > 0 ? s.RayRadius : MathF.Max(rect.Width, rect.Height);
        using var builder = new SKPathBuilder();
        for (int i = 0; i < s.RayCount; i++)
        {
            // Each ray is followed by an equal gap: 12 rays start 30 degrees apart and are 15
            // wide. RayTurn counts in these spacings, so 0.5 turns them by 15 degrees. A count of
            // 0 leaves an empty path.
            float a = (i + s.RayTurn) * MathF.Tau / s.RayCount;
            float b = a + MathF.PI / s.RayCount;
            builder.MoveTo(center);
            builder.LineTo(center.X + reach * MathF.Cos(a), center.Y + reach * MathF.Sin(a));
            builder.LineTo(center.X + reach * MathF.Cos(b), center.Y + reach * MathF.Sin(b));
            builder.Close();
        }

        Add(rect, radius, new SKPaint { Shader = SKShader.CreateRadialGradient(center, reach, [s.Rays, s.Rays.WithAlpha(0)], SKShaderTileMode.Clamp) }, moves: true, builder.Detach());
    }

    private void Add(SKRect rect, float radius, SKPaint paint, bool moves = false, SKPath? path = null)
    {
        paint.IsAntialias = true;
        _steps.Add(new Step(new SKRoundRect(rect, MathF.Max(0, radius)), paint, moves, path));
    }

    /// <summary>
    /// Returns null for fewer than two colours, so that the paint fills with its plain Color.
    /// </summary>
    private static SKShader? Gradient(SKRect rect, SKColor[] colors, bool diagonal) => colors.Length < 2
        ? null
        : SKShader.CreateLinearGradient(new SKPoint(rect.Left, rect.Top), new SKPoint(diagonal ? rect.Right : rect.Left, rect.Bottom), colors, SKShaderTileMode.Clamp);

    private sealed record Step(SKRoundRect Shape, SKPaint Paint, bool Moves, SKPath? Path);
}
