using SkiaSharp;

namespace Studio.Engine;

/// <summary>One letter of a text whose letters move independently. Positions are relative to the start of its line's baseline.</summary>
internal sealed class MovingLetter(int line, SKPoint center, SKColor? color, SKTextBlob? blob, Sprite? picture, SKRect pictureBox) : IDisposable
{
    public int Line { get; } = line;

    /// <summary>The point about which the letter scales and rotates.</summary>
    public SKPoint Center { get; } = center;

    public SKColor? Color { get; } = color;

    /// <summary>Returns all letters except spaces, in reading order.</summary>
    public static MovingLetter[] Of(TextLayout layout, Markup markup)
    {
        var letters = new List<MovingLetter>();
        using var glyphs = new GlyphCollector();
        for (int i = 0; i < layout.Lines.Count; i++)
        {
            var line = layout.Lines[i];
            float middle = line.Middle * layout.Size;
            foreach (var letter in LetterBox.Of(line).Where(letter => !letter.Piece.IsSpace).OrderBy(letter => letter.Start))
            {
                glyphs.Add(letter.Piece, letter.Left * layout.Size, layout.Size, letter.FirstGlyph, letter.GlyphCount);
                var center = new SKPoint((letter.Left + letter.Right) / 2 * layout.Size, -middle);
                letters.Add(new MovingLetter(i, center, letter.ColorIn(markup), glyphs.Take(), letter.Piece.Picture, DrawnLine.PictureBox(letter, layout.Size, middle)));
            }
        }

        return [.. letters];
    }

    public void Draw(SKCanvas canvas, SKPaint paint)
    {
        if (blob is not null)
        {
            canvas.DrawText(blob, 0, 0, paint);
        }
    }

    public void DrawPicture(SKCanvas canvas, TextPaints paints, float alpha)
    {
        if (picture is not null)
        {
            paints.DrawPicture(canvas, picture, pictureBox, alpha);
        }
    }

    public void Dispose() => blob?.Dispose();
}
