/*
 * Prepares a line once so that it can be drawn repeatedly, in its own colours or as a single
 * shape. The constructor gathers glyphs until the colour changes, stores each stretch as a blob,
 * and sets pictures aside with their places. A line of one colour uses the same blob for both ways
 * of drawing. The blobs live until Dispose, while the pictures are not disposed here.
 */
using SkiaSharp;

namespace Studio.Engine;

/// <summary>The text blobs and pictures of one line. (0, 0) is the start of its baseline.</summary>
internal sealed class DrawnLine : IDisposable
{
    private readonly List<(SKColor? Color, SKTextBlob Blob)> _faces = [];
    private readonly List<(Sprite Picture, SKRect Place)> _pictures = [];
    private readonly SKTextBlob? _shape;

    public DrawnLine(TextLine line, TextLayout layout, Markup markup)
    {
        float size = layout.Size;
        float middle = line.Middle * size;
        // Puts the point that lies middle above the baseline at half the line's height. With a
        // height of 40 and a middle of 7 the baseline is at 27.
        Baseline = layout.HeightOf(line) / 2 + middle;
        using var glyphs = new GlyphCollector();
        SKColor? color = null;
        bool isMixed = false;
        foreach (var letter in LetterBox.Of(line))
        {
            if (letter.Piece.Picture is { } picture)
            {
                _pictures.Add((picture, PictureBox(letter, size, middle)));
                continue;
            }

            var own = letter.ColorIn(markup);
            if (own != color)
            {
                // The gathered glyphs still belong to the previous colour, so they are taken
                // before it changes. The line counts as mixed only if a blob is stored by then,
                // which a coloured first letter alone does not cause.
                Take(glyphs, color);
                isMixed |= _faces.Count > 0;
                color = own;
            }

            glyphs.Add(letter.Piece, letter.Left * size, size, letter.FirstGlyph, letter.GlyphCount);
        }

        Take(glyphs, color);
        // Stays null when the line has no letters to draw, for example only pictures.
        _shape = isMixed ? Whole(line, size, glyphs) : _faces.Count > 0 ? _faces[0].Blob : null;
    }

    /// <summary>The distance from the line's top to its baseline, chosen so that the letters are centred.</summary>
    public float Baseline { get; }

    /// <summary>Returns the area of a picture, vertically centred on the letters beside it.</summary>
    public static SKRect PictureBox(LetterBox letter, float size, float middle)
    {
        float side = (letter.Right - letter.Left - letter.Piece.Spacing) * size;
        // Upward is negative. A side of 20 and a middle of 7 give a top of -17 and a bottom of 3,
        // centred on -7.
        return SKRect.Create(letter.Left * size, -middle - side / 2, side, side);
    }

    /// <summary>Draws all letters in a single colour, for the outline.</summary>
    public void DrawShape(SKCanvas canvas, float left, float top, SKPaint paint)
    {
        if (_shape is not null)
        {
            canvas.DrawText(_shape, left, top + Baseline, paint);
        }
    }

    /// <summary>
    /// Takes no position: the canvas origin must already be at the start of the baseline, whereas
    /// DrawShape gets the line's top and adds Baseline itself.
    /// </summary>
    public void DrawFaces(SKCanvas canvas, TextPaints paints, SKColor tint, float alpha)
    {
        foreach (var (color, blob) in _faces)
        {
            canvas.DrawText(blob, 0, 0, paints.Fill(color, tint, alpha));
        }

        foreach (var (picture, place) in _pictures)
        {
            paints.DrawPicture(canvas, picture, place, alpha);
        }
    }

    public void Dispose()
    {
        // In a line of one colour this is also the first face's blob, so the code relies on a
        // second Dispose doing nothing.
        _shape?.Dispose();
        foreach (var (_, blob) in _faces)
        {
            blob.Dispose();
        }
    }

    private static SKTextBlob? Whole(TextLine line, float size, GlyphCollector glyphs)
    {
        foreach (var letter in LetterBox.Of(line))
        {
            glyphs.Add(letter.Piece, letter.Left * size, size, letter.FirstGlyph, letter.GlyphCount);
        }

        return glyphs.Take();
    }

    private void Take(GlyphCollector glyphs, SKColor? color)
    {
        // A stretch without glyphs yields null and adds no face.
        if (glyphs.Take() is { } blob)
        {
            _faces.Add((color, blob));
        }
    }
}
