using System.Collections.Concurrent;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Studio.Engine;

/// <summary>A loaded font with its glyphs and shaping rules. It is immutable, so all threads share it.</summary>
public sealed class FontFace
{
    private const int MostKept = 4096;
    private readonly SKData? _data;
    private readonly Font _font;
    private readonly float _unitsPerEm;
    private readonly ConcurrentDictionary<string, ShapedRun> _leftToRight = new();
    private readonly ConcurrentDictionary<string, ShapedRun> _rightToLeft = new();

    internal FontFace(string name, SKTypeface typeface, SKData? data)
    {
        Name = name;
        Typeface = typeface;
        _data = data;
        using var blob = data is null ? Blob.Empty : new Blob(data.Data, (int)data.Size, MemoryMode.ReadOnly);
        using var face = new Face(blob, 0);
        _font = new Font(face);
        _font.SetFunctionsOpenType();
        _unitsPerEm = face.UnitsPerEm;
        using var font = new SKFont(typeface, 1000);
        CapHeight = font.Metrics.CapHeight > 0 ? font.Metrics.CapHeight / 1000 : 0.7f;

        var digits = Shape("0123456789", false).Glyphs;
        DigitWidth = digits.Length == 0 ? 0 : (digits.Max(digit => digit.Advance) + digits.Average(digit => digit.Advance)) / 2;

        // Arabic letters reach far below the baseline but seldom high above it, so their visual centre is lower.
        Middle = CapHeight / 2 - (Has(new Rune('ع')) ? 0.1f : 0);
    }

    public string Name { get; }

    public SKTypeface Typeface { get; }

    /// <summary>The height of capitals, relative to the font size.</summary>
    public float CapHeight { get; }

    /// <summary>A common width for all digits, relative to the font size.</summary>
    public float DigitWidth { get; }

    /// <summary>How far the visual centre of letters is above the baseline. Lines are centred on it.</summary>
    public float Middle { get; }

    public bool Has(Rune letter) => _font.TryGetNominalGlyph((uint)letter.Value, out _);

    internal bool HasAll(ReadOnlySpan<Rune> letters)
    {
        foreach (var letter in letters)
        {
            if (!Has(letter))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Returns the glyphs of a text in one direction. Cached, since texts repeat their words.</summary>
    internal ShapedRun Shape(ReadOnlySpan<char> text, bool isRightToLeft)
    {
        var kept = isRightToLeft ? _rightToLeft : _leftToRight;
        if (kept.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out var known))
        {
            return known;
        }

        if (kept.Count >= MostKept)
        {
            kept.Clear();
        }

        return kept[text.ToString()] = ShapeNew(text, isRightToLeft);
    }

    private ShapedRun ShapeNew(ReadOnlySpan<char> text, bool isRightToLeft)
    {
        using var buffer = new Buffer();
        buffer.AddUtf16(text);
        buffer.Direction = isRightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        _font.Shape(buffer);
        GC.KeepAlive(_data);

        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        var glyphs = new ShapedGlyph[infos.Length];
        for (int i = 0; i < glyphs.Length; i++)
        {
            glyphs[i] = new ShapedGlyph(
                (ushort)infos[i].Codepoint,
                (int)infos[i].Cluster,
                places[i].XAdvance / _unitsPerEm,
                places[i].XOffset / _unitsPerEm,
                -places[i].YOffset / _unitsPerEm);
        }

        return new ShapedRun(glyphs);
    }
}
