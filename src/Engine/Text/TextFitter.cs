namespace Studio.Engine;

/// <summary>Lays a text out for a box: picks the size of its letters, breaks its lines and cuts what is too much.</summary>
internal sealed class TextFitter(FontLibrary fonts, string text, IReadOnlyList<TextParagraph> paragraphs, TextStyle style, TextOptions options)
{
    public TextLayout Fit(float width, float height)
    {
        float size = style.Size;
        if (options.MinSize > 0)
        {
            float most = options.MaxSize > 0 ? options.MaxSize : size;
            size = Fits(most, width, height) ? most : LargestFitting(Math.Min(options.MinSize, most), most, width, height);
        }

        var lines = Fill(size, width).Lines;
        return new TextLayout(options.Ellipsis || options.MaxLines > 0 ? Cut(lines, size, width, height) : lines, size, style.LineHeight);
    }

    public IEnumerable<TextPiece> Pieces => paragraphs.SelectMany(paragraph => paragraph.Pieces);

    /// <summary>Halves the span of sizes until it is below one unit.</summary>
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

    private List<TextLine> Cut(List<TextLine> lines, float size, float width, float height)
    {
        int most = options.MaxLines > 0 ? options.MaxLines : int.MaxValue;
        if (options.Ellipsis && !float.IsPositiveInfinity(height))
        {
            most = Math.Min(most, Math.Max(1, (int)(height / (size * style.LineHeight) + 0.01f)));
        }

        bool hasMore = lines.Count > most;
        if (hasMore)
        {
            lines.RemoveRange(most, lines.Count - most);
        }

        if (options.Ellipsis)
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
