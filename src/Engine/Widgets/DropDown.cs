using System.Numerics;

namespace Studio.Engine;

/// <summary>Shows the selected option. A tap opens a list of all options above everything else.</summary>
public sealed class DropDown : Component, IPointerClick, IFocusable
{
    private const float Gap = 12;

    /// <summary>Shows the selected option.</summary>
    public Label Label = null!;

    /// <summary>Covers the screen while the list is open. A tap on it closes the list.</summary>
    public SceneObject Popup = null!;

    /// <summary>The list, as wide as the control.</summary>
    public RectTransform List = null!;

    public ScrollView View = null!;

    /// <summary>The template for the row of an option. Its first label shows the option.</summary>
    public Button Row = null!;

    public RectTransform? Arrow;

    /// <summary>Called with each new index, whether the player or code has chosen it.</summary>
    public LayoutCall? Change;

    /// <summary>The maximum height of the list.</summary>
    public float MaxHeight = 640;

    public SurfaceStyle? ChosenStyle;

    [TemplateField] private List<string> _options = [];
    [TemplateField] private int _index;

    /// <summary>Raised with each new index, including those set by code.</summary>
    public event Action<int>? Changed;

    public List<string> Options
    {
        get => _options;
        set
        {
            _options = value;
            Show();
        }
    }

    /// <summary>The index of the selected option, or -1.</summary>
    public int Index
    {
        get => _index;
        set
        {
            int next = Math.Clamp(value, -1, Math.Max(_options.Count - 1, IsAwake ? -1 : value));
            if (next != _index)
            {
                _index = next;
                Show();
                if (IsAwake)
                {
                    Change?.Invoke(next);
                    Changed?.Invoke(next);
                }
            }
        }
    }

    /// <summary>The text of the selected option, or an empty string.</summary>
    public string Chosen => _index >= 0 && _index < _options.Count ? _options[_index] : "";

    public bool IsOpen => Popup.ActiveSelf;

    public void Open()
    {
        if (IsOpen || _options.Count == 0)
        {
            return;
        }

        FillRows();
        Popup.SetActive(true);
        PlaceList();
        App.Input.SetFocus(this);
        Arrow?.TurnTo(180, 0.18f);
        List.LocalScale = new Vector3(1, 0.7f, 1);
        List.ScaleTo(1, 0.18f).Ease(Ease.OutBack);
        var group = List.SceneObject.GetOrAddComponent<CanvasGroup>();
        group.Alpha = 0;
        group.FadeTo(1, 0.1f);
    }

    public void Close()
    {
        if (IsOpen)
        {
            Popup.SetActive(false);
            Arrow?.TurnTo(0, 0.18f);
            if (ReferenceEquals(App.Input.Focus, this))
            {
                App.Input.SetFocus(null);
            }
        }
    }

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (IsOpen)
        {
            Close();
        }
        else
        {
            Open();
        }
    }

    void IFocusable.OnFocus() { }

    void IFocusable.OnBlur() => Close();

    void IFocusable.OnText(string text) { }

    bool IFocusable.OnKey(Key key, KeyModifiers modifiers)
    {
        if (key == Key.Escape)
        {
            Close();
        }

        return key == Key.Escape;
    }

    protected internal override void Awake()
    {
        Row.SceneObject.SetActive(false);
        Popup.SetActive(false);
        Show();
    }

    protected internal override void OnDisable() => Close();

    private void Show()
    {
        if (IsAwake)
        {
            Label.Text = Chosen;
        }
    }

    private void FillRows()
    {
        var parent = Row.SceneObject.Parent!;
        foreach (var old in parent.Children.Where(child => child != Row.SceneObject).ToArray())
        {
            old.Destroy();
        }

        for (int i = 0; i < _options.Count; i++)
        {
            int index = i;
            var row = Row.SceneObject.Clone(parent);
            row.GetComponentInChildren<Label>(true)!.Text = _options[i];
            if (i == _index && ChosenStyle is not null && row.GetComponent<Panel>() is { } panel)
            {
                panel.Style = ChosenStyle;
            }

            row.GetComponent<Button>()!.Clicked += () =>
            {
                Close();
                Index = index;
            };
            row.SetActive(true);
        }
    }

    /// <summary>Opens the list below the control or, if there is more space, above it.</summary>
    private void PlaceList()
    {
        var half = EngineApp.ScreenSize / 2;
        Popup.Transform.SetSize(EngineApp.ScreenSize);
        Popup.Transform.Position = Vector3.Zero;
        var corners = Transform.WorldCorners();
        float below = corners[0].Y + half.Y - 2 * Gap;
        float above = half.Y - corners[1].Y - 2 * Gap;
        float room = List.Height - View.Transform.Height;
        float height = MathF.Min(MaxHeight, View.Content.Height + room);
        bool opensDown = below >= height || below >= above;
        List.Pivot = new Vector2(0.5f, opensDown ? 1 : 0);
        List.SetSize(new Vector2(corners[2].X - corners[0].X, MathF.Min(height, opensDown ? below : above)));
        List.Position = new Vector3((corners[0].X + corners[2].X) / 2, opensDown ? corners[0].Y - Gap : corners[1].Y + Gap, 0);
        if (_index >= 0 && View.Limit.Y > 0)
        {
            View.ScrollTo(Row.SceneObject.Parent!.Children[_index + 1], 0);
        }
    }
}
