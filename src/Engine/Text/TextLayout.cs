/*
 * Stacks lines of text from top to bottom and finds where each one goes in a box. The constructor
 * adds up the line tops and the total size once; Place then aligns the whole block vertically and
 * each line horizontally. The box is passed on each call, so the layout holds no position of its
 * own.
 */
using SkiaSharp;

namespace Studio.Engine;

/// <summary>The lines and font size of a text for a box of one size. Lengths are in canvas units.</summary>
internal sealed class TextLayout
{
    private readonly float _lineHeight;
    private readonly float[] _tops;

    public TextLayout(IReadOnlyList<TextLine> lines, float size, float lineHeight)
    {
        Lines = lines;
        Size = size;
        _lineHeight = lineHeight * size;
        _tops = new float[lines.Count];
        for (int i = 0; i < lines.Count; i++)
        {
            // A line's top is the height of those before it: with a line height of 24, scales 1
            // and 1.5 give tops 0 and 24, and a total of 60.
            _tops[i] = Measured.Height;
            Measured = new SKSize(Math.Max(Measured.Width, lines[i].Width * size), Measured.Height + HeightOf(lines[i]));
        }
    }

    public IReadOnlyList<TextLine> Lines { get; }

    public float Size { get; }

    public SKSize Measured { get; }

    public float HeightOf(TextLine line) => _lineHeight * line.Scale;

    /// <summary>Returns the top left of a line in a box.</summary>
    public SKPoint Place(int index, SKRect box, TextOptions options)
    {
        float top = options.VerticalAlign switch
        {
            VerticalAlign.Top => box.Top,
            VerticalAlign.Bottom => box.Bottom - Measured.Height,
            _ => box.MidY - Measured.Height / 2,
        };
        var line = Lines[index];
        float width = line.Width * Size;
        bool isRight = options.Align == TextAlign.Right || (options.Align == TextAlign.Start && line.IsRightToLeft);
        float left = isRight ? box.Right - width : options.Align == TextAlign.Center ? box.MidX - width / 2 : box.Left;
        return new SKPoint(left, top + _tops[index]);
    }
}
