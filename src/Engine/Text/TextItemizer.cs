using System.Globalization;
using System.Text;

namespace Studio.Engine;

/// <summary>Cuts a text into paragraphs and pieces, and gives each piece its face, its glyphs and its direction.</summary>
internal sealed class TextItemizer(FontLibrary fonts, Markup markup, TextStyle style, TextDirection direction)
{
    /// <summary>How much of a line's size a picture takes.</summary>
    private const float PictureSize = 1.15f;

    private readonly string _text = markup.Text;
    private readonly List<TextPiece> _pieces = [];
    private int[] _starts = [];
    private FontFace[] _faces = [];
    private byte[] _levels = [];

    public List<TextParagraph> Run()
    {
        _starts = Clusters(_text);
        _faces = FaceChooser.Choose(_text, _starts, fonts.Chain(style.Face));
        var paragraphs = new List<TextParagraph>();
        int from = 0;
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
            i += i + 1 < text.Length && text[i] < 0x300 && text[i + 1] < 0x300 ? 1 : StringInfo.GetNextTextElementLength(text.AsSpan(i));
        }

        return [.. starts];
    }

    private int StartOf(int cluster) => cluster < _starts.Length ? _starts[cluster] : _text.Length;

    private TextParagraph ReadParagraph(int from, int to)
    {
        int start = StartOf(from);
        int end = StartOf(to);
        _levels = Bidi.Levels(_text.AsSpan(start, end - start), direction, out bool isRightToLeft);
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

    /// <summary>Whether a letter belongs to the same piece as the one before it.</summary>
    private bool Belongs(int index, int paragraph)
    {
        int at = _starts[index];
        int before = _starts[index - 1];
        var letter = Rune.GetRuneAt(_text, at);
        var last = Rune.GetRuneAt(_text, before);
        return LineBreaks.IsSpace(letter) == LineBreaks.IsSpace(last)
            && _text[at] != Markup.PictureMark && _text[before] != Markup.PictureMark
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
        var first = Rune.GetRuneAt(_text, start);
        byte level = _levels[start - paragraph];
        var bolder = span.IsBold ? fonts.Bolder(_faces[from]) : null;
        var face = bolder ?? _faces[from];
        var picture = span.Sprite is { } name ? fonts.Pictures?.Find(name) : null;
        var run = picture is not null ? ShapedRun.Empty : face.Shape(_text.AsSpan(start, end - start), (level & 1) == 1);
        float spacing = Scripts.Joins(Scripts.Of(first)) ? 0 : style.LetterSpacing / style.Size;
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
            CanBreakAfter = to == paragraphEnd || LineBreaks.CanBreak(Rune.GetRuneAt(_text, _starts[to - 1]), Rune.GetRuneAt(_text, _starts[to])) || LineBreaks.IsSpace(Rune.GetRuneAt(_text, _starts[to])),
            Spacing = spacing,
            Width = (picture is null ? run.Width : PictureSize) * span.Scale + spacing * Math.Max(1, run.Clusters),
        };
    }
}
