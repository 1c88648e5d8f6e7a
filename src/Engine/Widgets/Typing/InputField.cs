namespace Studio.Engine;

/// <summary>A field that the player types into: one line that ends with Enter, or several.</summary>
public partial class InputField : Component
{
    /// <summary>Shows the text; the caret and the selection stand below it in the same rect.</summary>
    public Label Label = null!;

    public InputMarks Marks = null!;

    /// <summary>Shown while the field is empty.</summary>
    public Label? Placeholder;

    /// <summary>What the text is cut off at.</summary>
    public RectTransform Viewport = null!;

    /// <summary>Told each new text, whoever made it.</summary>
    public LayoutCall? Change;

    /// <summary>Told the text when the player is done with it.</summary>
    public LayoutCall? Submit;

    public LayoutCall? Focus;

    public LayoutCall? Blur;

    /// <summary>The most characters that can be typed; 0 is no limit.</summary>
    public int Limit;

    public InputKind Kind;

    /// <summary>Enter begins a new line; Control and Enter submit.</summary>
    public bool IsMultiline;

    /// <summary>The player can go on typing after a submit, as in a chat.</summary>
    public bool StaysFocused;

    public SurfaceStyle? FocusStyle;

    [TemplateField] private string _text = "";
    private readonly TextEdit _edit = new();
    private SurfaceStyle? _restStyle;
    private string _composed = "";

    /// <summary>Told each new text, also one that code has set.</summary>
    public event Action<string>? Changed;

    public event Action<string>? Submitted;

    public event Action? Focused;

    public event Action? Blurred;

    public string Text
    {
        get => _text;
        set
        {
            _edit.Reset(value ?? "");
            Take();
        }
    }

    public bool IsFocused { get; private set; }

    /// <summary>The first and the last selected character's edges; both are the caret when nothing is selected.</summary>
    public (int Start, int End) Selection => (_edit.Start, _edit.End);

    /// <summary>Opens the field for typing, with the caret behind its text.</summary>
    public void TakeFocus() => App.Input.SetFocus(this);

    public void Select(int start, int end)
    {
        _edit.Select(start, end);
        ShowMarks();
    }

    protected internal override void Awake()
    {
        Label.IsPlain = true;
        Label.Shrinks = false;
        Label.Wraps = IsMultiline;
        Label.VerticalAlign = IsMultiline ? VerticalAlign.Top : VerticalAlign.Middle;
        Label.Align = TextAlign.Start;
        if (Placeholder is not null)
        {
            Placeholder.Wraps = IsMultiline;
            Placeholder.VerticalAlign = Label.VerticalAlign;
            Placeholder.Align = TextAlign.Start;
        }

        _edit.Reset(_text);
        ShowText();
    }

    protected internal override void OnDisable()
    {
        if (IsFocused)
        {
            App.Input.SetFocus(null);
        }
    }

    /// <summary>Takes over what was edited, and tells it when it is new.</summary>
    private void Take()
    {
        if (_edit.Text != _text)
        {
            _text = _edit.Text;
            ShowText();
            Change?.Invoke(_text);
            Changed?.Invoke(_text);
        }

        ShowMarks();
    }

    private void DoSubmit()
    {
        string text = _text;
        if (!StaysFocused)
        {
            App.Input.SetFocus(null);
        }

        Submit?.Invoke(text);
        Submitted?.Invoke(text);
    }
}
