using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Shows a text in the object's rect. Touches pass through it unless told otherwise.</summary>
[LayoutName("Text")]
public class Label : Graphic
{
    [TemplateField] private string _text = "";
    [TemplateField] private TextStyle _style = new();
    [TemplateField] private TextOptions _options = TextOptions.Default;
    [TemplateField] private string _key = "";
    private TextBlock? _block;
    private LetterMotion? _motion;

    public Label() => IsTouchable = false;

    public string Text { get => _text; set => Rebuild(ref _text, value ?? ""); }

    public TextStyle Style { get => _style; set => Rebuild(ref _style, value); }

    public TextOptions Options { get => _options; set => Rebuild(ref _options, value); }

    /// <summary>The key of the text in the player's language; it is looked up when the label starts.</summary>
    public string Key { get => _key; set => _key = value; }

    public TextAlign Align { get => _options.Align; set => Options = _options with { Align = value }; }

    public VerticalAlign VerticalAlign { get => _options.VerticalAlign; set => Options = _options with { VerticalAlign = value }; }

    public bool Wraps { get => _options.Wraps; set => Options = _options with { Wraps = value }; }

    /// <summary>Lets a text that does not fit get smaller, down to this size.</summary>
    public float MinSize { get => _options.MinSize; set => Options = _options with { MinSize = value }; }

    public int MaxLines { get => _options.MaxLines; set => Options = _options with { MaxLines = value }; }

    public bool Ellipsis { get => _options.Ellipsis; set => Options = _options with { Ellipsis = value }; }

    public bool IsPlain { get => _options.IsPlain; set => Options = _options with { IsPlain = value }; }

    /// <summary>Places each letter anew, for texts that appear letter by letter; set another one for each step.</summary>
    public LetterMotion? Motion { get => _motion; set => Change(ref _motion, value); }

    /// <summary>The laid-out text, for measuring letters and finding links.</summary>
    public TextBlock Block => _block ??= new TextBlock(EngineApp.CurrentOrNull?.Fonts ?? FontLibrary.Default, _text, _style, _options);

    protected internal override float Overhang => _style.Overhang;

    protected internal override bool SizesToContent => true;

    /// <summary>The link at a place in the scene, or null.</summary>
    public string? LinkAt(Vector2 scenePlace) => Block.LinkAt(Transform.WorldToDrawing(scenePlace), SKRect.Create(Transform.Width, Transform.Height));

    /// <summary>The height that the text needs at a width.</summary>
    public float HeightAt(float width) => Block.HeightAt(width);

    protected internal override SKSize? PreferredSize(float maxWidth)
    {
        var size = Block.Measure(maxWidth);
        // Rounded up, so that the last word still fits when the rect is measured back.
        return new SKSize(MathF.Ceiling(size.Width), MathF.Ceiling(size.Height));
    }

    protected internal override void Start()
    {
        if (_key.Length > 0)
        {
            Text = App.Localize(_key);
        }
    }

    protected internal override void Draw(in DrawContext context) => Block.Draw(context.Canvas, context.Rect, context.Alpha * Alpha, Color.WithAlpha(255), _motion);

    protected internal override void OnDestroy() => _block?.Dispose();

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
