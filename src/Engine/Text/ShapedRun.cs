namespace Studio.Engine;

/// <summary>One glyph of a shaped run: the index of its character and its position, relative to the font size, y down.</summary>
internal readonly record struct ShapedGlyph(ushort Id, int Char, float Advance, float X, float Y);

/// <summary>The glyphs of a word from left to right, independent of the font size.</summary>
internal sealed class ShapedRun
{
    public ShapedRun(ShapedGlyph[] glyphs)
    {
        Glyphs = glyphs;
        for (int i = 0; i < glyphs.Length; i++)
        {
            Width += glyphs[i].Advance;
            Clusters += i == 0 || glyphs[i].Char != glyphs[i - 1].Char ? 1 : 0;
        }
    }

    public static ShapedRun Empty { get; } = new([]);

    public ShapedGlyph[] Glyphs { get; }

    public float Width { get; }

    /// <summary>The number of separate glyph clusters.</summary>
    public int Clusters { get; }

    /// <summary>Returns the same glyphs with all digits centred in equal widths.</summary>
    public ShapedRun WithEvenDigits(ReadOnlySpan<char> text, float digitWidth)
    {
        var glyphs = Glyphs.ToArray();
        foreach (ref var glyph in glyphs.AsSpan())
        {
            if (char.IsAsciiDigit(text[glyph.Char]))
            {
                glyph = glyph with { Advance = digitWidth, X = glyph.X + (digitWidth - glyph.Advance) / 2 };
            }
        }

        return new ShapedRun(glyphs);
    }
}
