using System.Numerics;
using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A cover that can be rubbed off with a broad brush. Each frame only wipes the new strokes in the cached picture, however much has been rubbed off
/// before.
/// </summary>
public sealed class ScratchCover : Graphic, IPointerDown, IDrag
{
    /// <summary>The progress is counted in cells of this size.</summary>
    private const float CellSize = 25;

    /// <summary>The area this close to the edges covers no prize, and doesn't count.</summary>
    private const float Edge = 40;

    public float BrushRadius = 115;
    public SKColor[] Colors = [SKColors.Silver];

    /// <summary>A pattern printed on the cover over each tile.</summary>
    public Sprite? Print;

    private readonly List<(SKPoint From, SKPoint To)> _strokes = [];
    private readonly HashSet<(int X, int Y)> _wiped = [];
    private SKSurface? _picture;
    private float _density;
    private int _drawnStrokes;

    /// <summary>Raised with the wiped share, from 0 to 1, and the finger's position.</summary>
    public event Action<float, Vector2>? Scratched;

    /// <summary>While locked, the cover can't be rubbed off.</summary>
    public bool IsLocked { get; set; } = true;

    public float Progress => _wiped.Count / (float)(Columns * Rows);

    private int Columns => Math.Max(1, (int)((Transform.Width - 2 * Edge) / CellSize));

    private int Rows => Math.Max(1, (int)((Transform.Height - 2 * Edge) / CellSize));

    void IPointerDown.OnPointerDown(PointerEvent e) => Wipe(e.Position, e.Position);

    bool IDrag.Fits(PointerEvent e) => !IsLocked;

    /// <summary>A drag is recognised some distance from where the finger touched down, so that part is wiped, too.</summary>
    void IDrag.OnDragBegin(PointerEvent e) => Wipe(e.PressPosition, e.Position);

    void IDrag.OnDrag(PointerEvent e) => Wipe(e.Position - e.Delta, e.Position);

    void IDrag.OnDragEnd(PointerEvent e) { }

    protected override void OnDestroy() => _picture?.Dispose();

    protected override void Draw(in DrawContext context)
    {
        if (_picture is null || _density != context.PixelsPerUnit)
        {
            _picture?.Dispose();
            _density = context.PixelsPerUnit;
            _drawnStrokes = 0;
            _picture = SKSurface.Create(new SKImageInfo((int)MathF.Ceiling(context.Size.Width * _density), (int)MathF.Ceiling(context.Size.Height * _density)));
            _picture.Canvas.Scale(_density);
            DrawCover(_picture.Canvas, context.Size);
        }

        using var brush = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Clear,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 2 * BrushRadius,
            StrokeCap = SKStrokeCap.Round,
        };
        for (; _drawnStrokes < _strokes.Count; _drawnStrokes++)
        {
            var (from, to) = _strokes[_drawnStrokes];
            _picture.Canvas.DrawLine(from, to, brush);
        }

        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(context.Alpha * Color.Alpha)) };
        int state = context.Canvas.Save();
        context.Canvas.Scale(1 / _density);
        context.Canvas.DrawSurface(_picture, 0, 0, paint);
        context.Canvas.RestoreToCount(state);
    }

    private void DrawCover(SKCanvas canvas, SKSize size)
    {
        using var shader = SKShader.CreateLinearGradient(default, new SKPoint(size.Width, size.Height), Colors, SKShaderTileMode.Clamp);
        using var face = new SKPaint { IsAntialias = true, Shader = shader };
        using var stripe = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(34), Style = SKPaintStyle.Stroke, StrokeWidth = 34 };
        using var corners = new SKRoundRect(SKRect.Create(size), 44);
        canvas.DrawRoundRect(corners, face);
        int state = canvas.Save();
        canvas.ClipRoundRect(corners, antialias: true);
        for (float x = -size.Height; x < size.Width; x += 110)
        {
            canvas.DrawLine(x, size.Height, x + size.Height, 0, stripe);
        }

        canvas.RestoreToCount(state);
        using var white = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn);
        using var ink = new SKPaint { Color = SKColors.White.WithAlpha(70), ColorFilter = white };
        for (int i = 0; i < 9 && Print is not null; i++)
        {
            var (width, height) = (size.Width / 3, size.Height / 3);
            var place = SKRect.Create(i % 3 * width, i / 3 * height, width, height);
            place.Inflate(-width * 0.24f, -height * 0.24f);
            canvas.DrawImage(Print.Image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), ink);
        }
    }

    private void Wipe(Vector2 from, Vector2 to)
    {
        if (IsLocked)
        {
            return;
        }

        var (a, b) = (ToCover(from), ToCover(to));
        _strokes.Add((new(a.X, a.Y), new(b.X, b.Y)));
        Count(a, b);
        SceneObject.MarkChanged();
        Scratched?.Invoke(Progress, to);
    }

    /// <summary>Converts a scene position to coordinates relative to the cover's upper left corner.</summary>
    private Vector2 ToCover(Vector2 place)
    {
        var local = Transform.WorldToLocal(place);
        var rect = Transform.Rect;
        return new(local.X - rect.Left, rect.Height - (local.Y - MathF.Min(rect.Top, rect.Bottom)));
    }

    private void Count(Vector2 a, Vector2 b)
    {
        var way = b - a;
        float length = way.LengthSquared();
        for (int x = 0; x < Columns; x++)
        {
            for (int y = 0; y < Rows; y++)
            {
                var cell = new Vector2(Edge + (x + 0.5f) * CellSize, Edge + (y + 0.5f) * CellSize);
                float part = length == 0 ? 0 : Math.Clamp(Vector2.Dot(cell - a, way) / length, 0, 1);
                if (Vector2.DistanceSquared(cell, a + way * part) <= BrushRadius * BrushRadius)
                {
                    _wiped.Add((x, y));
                }
            }
        }
    }
}
