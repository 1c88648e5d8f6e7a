using SkiaSharp;

namespace Studio.Engine;

/// <summary>Everything needed to draw a laid-out text again and again: blobs and paints.</summary>
internal sealed class TextDrawing : IDisposable
{
    private readonly TextLayout _layout;
    private readonly TextStyle _style;
    private readonly TextPaints _paints;
    private readonly DrawnLine[] _lines;
    private readonly float _drop;

    public TextDrawing(TextLayout layout, TextStyle style, Markup markup)
    {
        _layout = layout;
        _style = style;
        _drop = style.Drop * layout.Size / style.Size;
        _paints = new TextPaints(style, layout.Size, layout.Lines[0].CapHeight);
        _lines = [.. layout.Lines.Select(line => new DrawnLine(line, layout, markup))];
    }

    public void Draw(SKCanvas canvas, SKRect box, TextOptions options, SKColor tint, float alpha)
    {
        // Where letters cover their outline, both fade together.
        bool isLayered = alpha < 1 && _style.HasOutline;
        if (isLayered)
        {
            using var fade = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(alpha * 255)) };
            canvas.SaveLayer(fade);
            alpha = 1;
        }

        if (_style.HasOutline)
        {
            var outline = _paints.Outline(alpha);
            for (int pass = _drop == 0 ? 1 : 0; pass < 2; pass++)
            {
                for (int i = 0; i < _lines.Length; i++)
                {
                    var place = _layout.Place(i, box, options);
                    _lines[i].DrawShape(canvas, place.X, place.Y + (pass == 0 ? _drop : 0), outline);
                }
            }
        }

        for (int i = 0; i < _lines.Length; i++)
        {
            int state = canvas.Save();
            var place = _layout.Place(i, box, options);
            canvas.Translate(place.X, place.Y + _lines[i].Baseline);
            _lines[i].DrawFaces(canvas, _paints, tint, alpha);
            canvas.RestoreToCount(state);
        }

        if (isLayered)
        {
            canvas.Restore();
        }
    }

    public void Dispose()
    {
        _paints.Dispose();
        foreach (var line in _lines)
        {
            line.Dispose();
        }
    }
}
