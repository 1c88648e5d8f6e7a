namespace Studio.Engine;

/// <summary>Lays out a text in a box: chooses the font size, breaks lines and cuts off what doesn't fit.</summary>
internal sealed class TextFitter(FontLibrary fonts, string text, IReadOnlyList<TextParagraph> paragraphs, TextStyle style, TextOptions options)
{
    private const float SmallestPart = 0.5f;
    private const int MostBalancedLines = 4;

    /// <summary>A last line that takes a smaller share of the width is a widow.</summary>
    private const float LonelyPart = 0.35f;

    public TextLayout Fit(float width, float height)
    {
        // An empty box only marks a position, and the text is drawn around it.
        bool shrinks = options.Shrinks && !options.Ellipsis && width > 0 && height > 0;
        float size = style.Size;
        float least = options.MinSize > 0 ? options.MinSize : shrinks ? size * SmallestPart : 0;
        bool fits = true;
        if (least > 0)
        {
            float most = options.MaxSize > 0 ? options.MaxSize : size;
            fits = Fits(most, width, height);
            size = fits ? most : LargestFitting(Math.Min(least, most), most, width, height);
        }

        var lines = Fill(size, width).Lines;
        bool endsInDots = options.Ellipsis || (shrinks && !fits);
        lines = endsInDots || options.MaxLines > 0 ? Cut(lines, size, width, height, endsInDots) : lines;
        return new TextLayout(fits ? Balance(lines, width / size) : lines, size, style.LineHeight);
    }

    public IEnumerable<TextPiece> Pieces => paragraphs.SelectMany(paragraph => paragraph.Pieces);

    /// <summary>Searches for the largest fitting font size by bisection, to within one unit.</summary>
    private float LargestFitting(float fits, float tooLarge, float width, float height)
    {
        while (tooLarge - fits > 1)
        {
            float middle = MathF.Round((fits + tooLarge) / 2);
            if (middle <= fits || middle >= tooLarge)
            {
                break;
            }

            if (Fits(middle, width, height))
            {
                fits = middle;
            }
            else
            {
                tooLarge = middle;
            }
        }

        return fits;
    }

    private bool Fits(float size, float width, float height)
    {
        var filler = Fill(size, width);
        float needed = 0;
        foreach (var line in filler.Lines)
        {
            needed += line.Scale * style.LineHeight * size;
            if (line.Width * size > width + 0.01f)
            {
                return false;
            }
        }

        bool isOneLine = filler.Lines.Count == 1;
        return !filler.HasCutWord && (isOneLine ? size <= height : needed <= height + 0.01f) && (options.MaxLines == 0 || filler.Lines.Count <= options.MaxLines);
    }

    private LineFiller Fill(float size, float width)
    {
        var filler = new LineFiller(text, options.Wraps ? Math.Max(0, width / size) : float.PositiveInfinity);
        foreach (var paragraph in paragraphs)
        {
            filler.Add(paragraph);
        }

        return filler;
    }

    /// <summary>
    /// Balances the lines of a short text, so that no word is left alone on the last one. Texts that aren't centred are only balanced if there is
    /// such a word, and never if players typed them.
    /// </summary>
    private List<TextLine> Balance(List<TextLine> lines, float width)
    {
        if (!options.Wraps || lines.Count is 1 or > MostBalancedLines || lines.Count <= paragraphs.Count || float.IsInfinity(width)
            || (options.Align != TextAlign.Center && (options.IsPlain || lines[^1].Width > LonelyPart * width)))
        {
            return lines;
        }

        float tooNarrow = width / lines.Count / 2;
        for (int i = 0; i < 6; i++)
        {
            float middle = (tooNarrow + width) / 2;
            var filler = Fill(1, middle);
            if (filler.Lines.Count == lines.Count && !filler.HasCutWord)
            {
                width = middle;
                lines = filler.Lines;
            }
            else
            {
                tooNarrow = middle;
            }
        }

        return lines;
    }

    private List<TextLine> Cut(List<TextLine> lines, float size, float width, float height, bool endsInDots)
    {
        int most = options.MaxLines > 0 ? options.MaxLines : int.MaxValue;
        if (endsInDots && !float.IsPositiveInfinity(height))
        {
            most = Math.Min(most, Math.Max(1, (int)(height / (size * style.LineHeight) + 0.01f)));
        }

        bool hasMore = lines.Count > most;
        if (hasMore)
        {
            lines.RemoveRange(most, lines.Count - most);
        }

        if (endsInDots)
        {
            for (int i = 0; i < lines.Count; i++)
            {
                if (lines[i].Width * size > width + 0.01f || (hasMore && i == lines.Count - 1))
                {
                    lines[i] = Ellipsis.End(lines[i], text, width / size, fonts.Chain(style.Face));
                }
            }
        }

        return lines;
    }
}
