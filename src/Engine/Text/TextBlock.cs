using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// A text that can be measured, drawn and touched. It caches its layout, so that drawing it again in a box of the same size costs next to nothing.
/// </summary>
public sealed partial class TextBlock : IDisposable
{
    private readonly Markup _markup;
    private readonly TextFitter _fitter;
    private readonly float _capHeight;
    private TextLayout? _drawn;
    private SKSize _drawnBox;
    private TextLayout? _measured;
    private SKSize _measuredBox;
    private TextDrawing? _drawing;
    private int? _letterCount;

    public TextBlock(FontLibrary fonts, string text, TextStyle style, TextOptions? options = null)
    {
        Style = style;
        Options = options ?? TextOptions.Default;
        _capHeight = fonts.Chain(style.Face).First.CapHeight;
        _markup = Options.IsPlain ? Markup.Plain(text) : Markup.Read(text, style.Size);
        _fitter = new TextFitter(fonts, _markup.Text, new TextItemizer(fonts, _markup, style, Options).Run(), style, Options);
    }

    public TextStyle Style { get; }

    public TextOptions Options { get; }

    /// <summary>The text without its tags.</summary>
    public string Text => _markup.Text;

    /// <summary>The names of the fonts that are used for its letters.</summary>
    public IReadOnlyList<string> Faces => [.. _fitter.Pieces.Where(piece => piece.Run.Glyphs.Length > 0).Select(piece => piece.Face.Name).Distinct()];

    /// <summary>The words with characters that no font has. They are drawn as boxes.</summary>
    public IReadOnlyList<string> MissingWords => [.. _fitter.Pieces.Where(piece => piece.Run.Glyphs.Any(glyph => glyph.Id == 0)).Select(piece => Text.Substring(piece.Start, piece.Length))];

    /// <summary>Returns the size of the text within a width and, for texts that may shrink or be cut, a height.</summary>
    public SKSize Measure(float maxWidth = float.PositiveInfinity, float maxHeight = float.PositiveInfinity) => LayoutFor(new SKSize(maxWidth, maxHeight)).Measured;

    /// <summary>Returns the height that the text needs at a width.</summary>
    public float HeightAt(float width) => Measure(width).Height;

    public int LineCount(SKSize box) => LayoutFor(box).Lines.Count;

    /// <summary>Returns the font size in a box.</summary>
    public float SizeIn(SKSize box) => LayoutFor(box).Size;

    /// <summary>Returns the letters of each line in reading order, including the ellipsis of a text that was cut.</summary>
    public IReadOnlyList<string> LinesIn(SKSize box) =>
        [.. LayoutFor(box).Lines.Select(line => string.Concat(line.Pieces.Select(placed => placed.Piece).OrderBy(piece => piece.Start).Select(piece => piece.Length == 0 ? "…" : Text.Substring(piece.Start, piece.Length))))];

    /// <summary>The number of letters that a <see cref="LetterMotion"/> moves.</summary>
    public int LetterCount => _letterCount ??= _fitter.Pieces.Where(piece => !piece.IsSpace).Sum(piece => Math.Max(1, piece.Run.Clusters));

    /// <summary>Draws the text in a box. The tint colours its letters, but not their outline; a motion places each letter individually.</summary>
    public void Draw(SKCanvas canvas, SKRect box, float alpha = 1, SKColor? tint = null, LetterMotion? motion = null)
    {
        if (alpha <= 0 || Text.Length == 0)
        {
            return;
        }

        var layout = LayoutFor(box.Size);
        if (_drawing is null || layout != _drawn)
        {
            _drawing?.Dispose();
            _drawing = new TextDrawing(layout, Style, _markup, _capHeight);
            _drawn = layout;
            _drawnBox = box.Size;
        }

        if (motion is null)
        {
            _drawing.Draw(canvas, box, Options, tint ?? SKColors.White, alpha);
        }
        else
        {
            _drawing.DrawMoving(canvas, box, Options, tint ?? SKColors.White, alpha, motion);
        }
    }

    public void Dispose()
    {
        _drawing?.Dispose();
        _drawing = null;
    }

    /// <summary>Returns the layout for a box. Measuring one box doesn't discard the layout drawn in another.</summary>
    private TextLayout LayoutFor(SKSize box)
    {
        if (_drawn is not null && box == _drawnBox)
        {
            return _drawn;
        }

        if (_measured is null || box != _measuredBox)
        {
            _measured = _fitter.Fit(box.Width, box.Height);
            _measuredBox = box;
        }

        return _measured;
    }
}
