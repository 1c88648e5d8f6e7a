using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Shows a text in the object's rect. By default, touches pass through it.</summary>
[LayoutName("Text")]
public class Label : Graphic
{
    private TextBlock? _block;

    public Label() => IsTouchable = false;

    /// <summary>The text shown. A text set by code takes precedence over the key.</summary>
    [field: TemplateField]
    public string Text
    {
        get;
        set
        {
            Key = "";
            IsWritten |= OwnerOrNull?.Scene is not null;
            Rebuild(ref field, value ?? "");
        }
    } = "";

    /// <summary>True if the text was set by code, not by the layout.</summary>
    [field: TemplateField] public bool IsWritten { get; private set; }

    [field: TemplateField] public TextStyle Style { get; set => Rebuild(ref field, value); } = new();

    [field: TemplateField] public TextOptions Options { get; set => Rebuild(ref field, value); } = TextOptions.Default;

    /// <summary>The localization key of the text. It is looked up when the label starts.</summary>
    [field: TemplateField] public string Key { get; set; } = "";

    public TextAlign Align { get => Options.Align; set => Options = Options with { Align = value }; }

    public VerticalAlign VerticalAlign { get => Options.VerticalAlign; set => Options = Options with { VerticalAlign = value }; }

    public bool Wraps { get => Options.Wraps; set => Options = Options with { Wraps = value }; }

    /// <summary>If false, a text that doesn't fit overflows its rect instead of being scaled down.</summary>
    public bool Shrinks { get => Options.Shrinks; set => Options = Options with { Shrinks = value }; }

    /// <summary>The minimum size for a text that doesn't fit. Half its size by default.</summary>
    public float MinSize { get => Options.MinSize; set => Options = Options with { MinSize = value }; }

    public int MaxLines { get => Options.MaxLines; set => Options = Options with { MaxLines = value }; }

    public bool Ellipsis { get => Options.Ellipsis; set => Options = Options with { Ellipsis = value }; }

    public bool EvenDigits { get => Options.EvenDigits; set => Options = Options with { EvenDigits = value }; }

    public bool IsPlain { get => Options.IsPlain; set => Options = Options with { IsPlain = value }; }

    /// <summary>Places each letter individually, for texts that appear letter by letter. Set a new value for each step.</summary>
    public LetterMotion? Motion { get; set => Change(ref field, value); }

    /// <summary>The laid-out text, for measuring letters and finding links.</summary>
    public TextBlock Block => _block ??= new TextBlock(EngineApp.CurrentOrNull?.Fonts ?? FontLibrary.Default, Text, Style, Options);

    /// <summary>Whether the text overflows its rect even at its minimum size. Tall letters may do so by a hair.</summary>
    public bool StandsOver
    {
        get
        {
            var box = new SKSize(Transform.Width - 2 * Style.Inset, Transform.Height);
            var size = Block.Measure(box.Width, box.Height);
            return size.Width > box.Width + 1 || size.Height > box.Height * 1.1f + 4;
        }
    }

    protected internal override float Overhang => Style.Overhang;

    protected internal override bool SizesToContent => true;

    /// <summary>Returns the link at a position in the scene, or null.</summary>
    public string? LinkAt(Vector2 scenePlace) => Block.LinkAt(Transform.WorldToDrawing(scenePlace), Inside(SKRect.Create(Transform.Width, Transform.Height)));

    /// <summary>Returns the height that the text needs at a width.</summary>
    public float HeightAt(float width) => Block.HeightAt(width - 2 * Style.Inset);

    protected internal override SKSize? PreferredSize(float maxWidth)
    {
        var size = Block.Measure(maxWidth - 2 * Style.Inset);
        // Rounded up, so that the last word still fits when the text is laid out in this size.
        return new SKSize(MathF.Ceiling(size.Width + 2 * Style.Inset), MathF.Ceiling(size.Height));
    }

    protected internal override void Start()
    {
        if (Key.Length > 0)
        {
            Text = App.Localize(Key);
        }
    }

    protected internal override void Draw(in DrawContext context) => Block.Draw(context.Canvas, Inside(context.Rect), context.Alpha * Alpha, Color.WithAlpha(255), Motion);

    protected internal override void OnDestroy() => _block?.Dispose();

    private SKRect Inside(SKRect rect) => new(rect.Left + Style.Inset, rect.Top, rect.Right - Style.Inset, rect.Bottom);

    private void Rebuild<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            _block?.Dispose();
            _block = null;
            Change(ref field, value, changesSize: true);
        }
    }
}
