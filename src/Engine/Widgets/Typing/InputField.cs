namespace Studio.Engine;

/// <summary>A text field with a single line, submitted with Enter, or with several lines.</summary>
public partial class InputField : Component
{
    /// <summary>Shows the text. The caret and the selection are drawn below it in the same rect.</summary>
    public Label Label = null!;

    public InputMarks Marks = null!;

    /// <summary>Shown while the field is empty.</summary>
    public Label? Placeholder;

    /// <summary>Clips the text.</summary>
    public RectTransform Viewport = null!;

    /// <summary>Called with each new text, whether typed or set by code.</summary>
    public LayoutCall? Change;

    /// <summary>Called with the text when the player has finished typing.</summary>
    public LayoutCall? Submit;

    public LayoutCall? Focus;

    public LayoutCall? Blur;

    /// <summary>The maximum number of characters. 0 is no limit.</summary>
    public int Limit;

    public InputKind Kind;

    /// <summary>Enter starts a new line, and Ctrl+Enter submits.</summary>
    public bool IsMultiline;

    /// <summary>The field keeps the focus after a submit, as in a chat.</summary>
    public bool StaysFocused;

    public SurfaceStyle? FocusStyle;

    [TemplateField] private string _text = "";
    private readonly TextEdit _edit = new();
    private SurfaceStyle? _restStyle;
    private string _composed = "";

    /// <summary>Raised with each new text, including those set by code.</summary>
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

    /// <summary>The start and end of the selection. Both are the caret if nothing is selected.</summary>
    public (int Start, int End) Selection => (_edit.Start, _edit.End);

    /// <summary>Gives the field the focus, with the caret after its text.</summary>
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

    /// <summary>Applies an edit and raises the events if the text has changed.</summary>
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
