/*
 * Turns marked-up text into the measured pieces from which lines are filled. Run first cuts the
 * text into clusters, then finds their pictures, then their faces; these arrays share the cluster
 * index, and each step needs the ones before it. Every paragraph then gets its own direction
 * levels, indexed by character from the paragraph's start, and is grouped into pieces that are
 * shaped as a whole.
 */
using System.Globalization;
using System.Text;

namespace Studio.Engine;

/// <summary>Splits a text into paragraphs and pieces, and determines the font, glyphs and direction of each piece.</summary>
internal sealed class TextItemizer(FontLibrary fonts, Markup markup, TextStyle style, TextOptions options)
{
    /// <summary>The height of a picture relative to the font size.</summary>
    private const float PictureSize = 1.15f;

    private readonly string _text = markup.Text;
    private readonly List<TextPiece> _pieces = [];
    private int[] _starts = [];
    private Sprite?[] _pictures = [];
    private FontFace[] _faces = [];
    private byte[] _levels = [];

    public List<TextParagraph> Run()
    {
        _starts = Clusters(_text);
        _pictures = [.. Enumerable.Range(0, _starts.Length).Select(PictureOf)];
        _faces = FaceChooser.Choose(_text, _starts, _pictures, fonts.Chain(style.Face));
        var paragraphs = new List<TextParagraph>();
        int from = 0;
        // Runs one step past the last cluster to close the final paragraph. "ab\ncd" gives
        // clusters 0 to 2 and 3 to 5, without the line feed; an empty text still gives one empty
        // paragraph.
        for (int i = 0; i <= _starts.Length; i++)
        {
            if (i == _starts.Length || _text[_starts[i]] == '\n')
            {
                paragraphs.Add(ReadParagraph(from, i));
                from = i + 1;
            }
        }

        return paragraphs;
    }

    private static int[] Clusters(string text)
    {
        var starts = new List<int>(text.Length);
        for (int i = 0; i < text.Length;)
        {
            starts.Add(i);
            // Combining marks start at 0x300, so two neighbours below it are separate clusters and
            // the slower search is skipped. An "e" followed by U+0301 takes the search and
            // advances by 2.
            i += i + 1 < text.Length && text[i] < 0x300 && text[i + 1] < 0x300 ? 1 : StringInfo.GetNextTextElementLength(text.AsSpan(i));
        }

        return [.. starts];
    }

    private Sprite? PictureOf(int cluster)
    {
        int start = _starts[cluster];
        // A sprite named by the markup wins. If its name isn't found the result is null, without
        // trying the characters as an emoji.
        return markup.SpanAt(start).Sprite is { } name ? fonts.Pictures?.Find(name) : fonts.Pictures?.OfEmoji(_text.AsSpan(start, StartOf(cluster + 1) - start));
    }

    private Rune LetterOf(int cluster) => _pictures[cluster] is null ? Rune.GetRuneAt(_text, _starts[cluster]) : new Rune(Markup.PictureMark);

    /// <summary>
    /// The index after the last cluster gives the text's length, so this also serves as the end of
    /// the cluster before.
    /// </summary>
    private int StartOf(int cluster) => cluster < _starts.Length ? _starts[cluster] : _text.Length;

    private TextParagraph ReadParagraph(int from, int to)
    {
        int start = StartOf(from);
        int end = StartOf(to);
        _levels = Bidi.Levels(_text.AsSpan(start, end - start), options.Direction, out bool isRightToLeft);
        _pieces.Clear();
        for (int i = from, next; i < to; i = next)
        {
            next = i + 1;
            while (next < to && Belongs(next, start))
            {
                next++;
            }

            _pieces.Add(Make(i, next, to, start));
        }

        return new TextParagraph(start, end, isRightToLeft, [.. _pieces]);
    }

    /// <summary>Returns whether a letter belongs to the same piece as the previous one.</summary>
    private bool Belongs(int index, int paragraph)
    {
        int at = _starts[index];
        int before = _starts[index - 1];
        var letter = LetterOf(index);
        var last = LetterOf(index - 1);
        // Spaces skip the break test, so a row of them stays one piece. Elsewhere a possible line
        // break ends the piece, because lines are broken between pieces.
        return LineBreaks.IsSpace(letter) == LineBreaks.IsSpace(last)
            && _pictures[index] is null && _pictures[index - 1] is null
            && _faces[index] == _faces[index - 1]
            && _levels[at - paragraph] == _levels[before - paragraph]
            && markup.SpanAt(at).HasSameShape(markup.SpanAt(before))
            && (LineBreaks.IsSpace(letter) || !LineBreaks.CanBreak(last, letter));
    }

    private TextPiece Make(int from, int to, int paragraphEnd, int paragraph)
    {
        int start = _starts[from];
        int end = StartOf(to);
        var span = markup.SpanAt(start);
        var first = LetterOf(from);
        byte level = _levels[start - paragraph];
        // The bold face must be settled before shaping, since glyphs and widths depend on the
        // face. Without one, the chosen face is kept and marked as thickened.
        var bolder = span.IsBold ? fonts.Bolder(_faces[from]) : null;
        var face = bolder ?? _faces[from];
        var picture = _pictures[from];
        // An odd level means right to left. A picture mark without a picture also gets an empty
        // run, so it isn't reported as a missing letter.
        var run = picture is not null || _text[start] == Markup.PictureMark ? ShapedRun.Empty : face.Shape(_text.AsSpan(start, end - start), (level & 1) == 1);
        run = options.EvenDigits ? run.WithEvenDigits(_text.AsSpan(start, end - start), face.DigitWidth) : run;
        float spacing = Scripts.Joins(Scripts.Of(first)) ? 0 : style.LetterSpacing / style.Size;
        // The paragraph's end is tested first, because no letter of this paragraph follows there.
        // Width is relative to the font size: a run of 2 with 4 clusters, scale 1 and spacing 0.05
        // gives 2.2.
        return new TextPiece
        {
            Start = start,
            Length = end - start,
            Span = span,
            Face = face,
            IsThickened = span.IsBold && bolder is null,
            Run = run,
            Picture = picture,
            Level = level,
            IsSpace = LineBreaks.IsSpace(first),
            CanBreakAfter = to == paragraphEnd || LineBreaks.IsSpace(LetterOf(to)) || LineBreaks.CanBreak(LetterOf(to - 1), LetterOf(to)),
            Spacing = spacing,
            Width = (picture is null ? run.Width : PictureSize) * span.Scale + spacing * Math.Max(1, run.Clusters),
        };
    }
}
