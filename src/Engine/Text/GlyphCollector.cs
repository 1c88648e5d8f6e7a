using System.Runtime.InteropServices;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Collects glyphs into a text blob, which is fast to draw.</summary>
internal sealed class GlyphCollector : IDisposable
{
    private readonly SKTextBlobBuilder _builder = new();
    private readonly SKFont _font = new() { Edging = SKFontEdging.Antialias, Subpixel = true, Hinting = SKFontHinting.None };
    private readonly List<ushort> _ids = [];
    private readonly List<SKPoint> _places = [];
    private (FontFace Face, float Size, bool IsBold, bool IsItalic) _look;

    /// <summary>Adds some glyphs of a piece that starts at x, at a font size.</summary>
    public void Add(TextPiece piece, float x, float size, int first, int count)
    {
        var look = (piece.Face, size * piece.Span.Scale, piece.IsThickened, piece.Span.IsItalic);
        if (look != _look)
        {
            Flush();
            _look = look;
        }

        foreach (var glyph in piece.Run.Glyphs.AsSpan(first, count))
        {
            _ids.Add(glyph.Id);
            _places.Add(new SKPoint(x + glyph.X * look.Item2, glyph.Y * look.Item2));
            x += glyph.Advance * look.Item2;
        }
    }

    /// <summary>Returns a blob of all glyphs since the last call, or null if there are none.</summary>
    public SKTextBlob? Take()
    {
        Flush();
        return _builder.Build();
    }

    public void Dispose()
    {
        _builder.Dispose();
        _font.Dispose();
    }

    private void Flush()
    {
        if (_ids.Count == 0)
        {
            return;
        }

        _font.Typeface = _look.Face.Typeface;
        _font.Size = _look.Size;
        _font.Embolden = _look.IsBold;
        _font.SkewX = _look.IsItalic ? -0.2f : 0;
        _builder.AddPositionedRun(CollectionsMarshal.AsSpan(_ids), _font, CollectionsMarshal.AsSpan(_places));
        _ids.Clear();
        _places.Clear();
    }
}
