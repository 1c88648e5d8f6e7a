using System.Numerics;

namespace Studio.Engine;

/// <summary>
/// A clickable surface. Its face sinks together with its content and springs back. While the task of a click handler is running, further clicks are
/// ignored.
/// </summary>
public class Button : Component, IPointerClick, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    private const float SinkSeconds = 0.05f;
    private const float RiseSeconds = 0.22f;

    /// <summary>How far the face sinks in the first frame of the touch.</summary>
    private const float FirstStep = 0.4f;

    /// <summary>The content that moves with the face.</summary>
    public RectTransform? Content;

    /// <summary>The click handler named in the layout.</summary>
    public LayoutCall? Click;

    /// <summary>Identifies this button in the game's click events, see <see cref="EngineApp.ButtonClicked"/>.</summary>
    public string EventId = "";

    /// <summary>The sound of a click. Empty for none.</summary>
    public string Sound = "tap";

    [TemplateField] private bool _isInteractable = true;
    private bool _looksOff;
    [TemplateField] private float _pressed;
    [TemplateField] private float _shrunk = 1;
    private Panel? _face;
    private Tween? _motion;
    private int? _finger;
    private bool _isHeld;
    private Task _flow = Task.CompletedTask;
    private Func<Task>? _listener;

    /// <summary>Raised after the layout's click handler.</summary>
    public event Action? Clicked;

    /// <summary>True while the handler of the last click is still running.</summary>
    public bool IsBusy => !_flow.IsCompleted;

    /// <summary>If false, the button is grey and ignores clicks.</summary>
    public bool IsInteractable
    {
        get => _isInteractable;
        set
        {
            _isInteractable = value;
            if (OwnerOrNull is { ActiveInHierarchy: true })
            {
                ShowState();
            }
        }
    }

    /// <summary>Greys the button out although it still handles clicks, for example to explain why it is disabled.</summary>
    public bool LooksOff
    {
        get => _looksOff;
        set
        {
            if (_looksOff != value)
            {
                _looksOff = value;
                ShowState();
            }
        }
    }

    /// <summary>Removes all listeners that code has added, and adds this one if it isn't null.</summary>
    public void SetListener(Action? listener) => (Clicked, _listener) = (listener, null);

    /// <summary>Replaces all listeners that code has added by an async one. The button is busy until its task ends.</summary>
    public void SetListener(Func<Task> listener) => (Clicked, _listener) = (null, listener);

    /// <summary>Does everything that a click does, including sound and animation.</summary>
    public void SimulateClick()
    {
        if (!_isInteractable || !IsActiveAndEnabled || IsBusy)
        {
            return;
        }

        Sink();
        LetGo();
        Act();
    }

    void IPointerDown.OnPointerDown(PointerEvent e)
    {
        if (_isInteractable && !IsBusy)
        {
            _finger = e.PointerId;
            Sink();
        }
    }

    void IPointerUp.OnPointerUp(PointerEvent e)
    {
        _finger = null;
        LetGo();
    }

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (_isInteractable && !IsBusy)
        {
            Act();
        }
    }

    void IPointerEnter.OnPointerEnter(PointerEvent e)
    {
        if (e.PointerId == _finger)
        {
            Sink();
        }

        // Fingers don't hover.
        if (_face is not null && _isInteractable && e.PointerId == InputRouter.MousePointer)
        {
            _face.IsLit = true;
        }
    }

    /// <summary>The face rises when the finger slides off it, because releasing there does nothing.</summary>
    void IPointerExit.OnPointerExit(PointerEvent e)
    {
        Unlight();
        if (e.PointerId == _finger)
        {
            LetGo();
        }
    }

    protected internal override void Awake() => _face = GetComponent<Panel>();

    protected internal override void OnEnable()
    {
        // A copy of a pressed button starts unpressed.
        SetPressed(0);
        ShowState();
    }

    protected internal override void OnDisable()
    {
        _motion?.Kill();
        _finger = null;
        _isHeld = false;
        SetPressed(0);
        Unlight();
    }

    /// <summary>The button's own reaction to a click, before all listeners. By default it plays the sound.</summary>
    protected virtual void OnClick()
    {
        if (Sound.Length > 0)
        {
            // The pitch varies a little, so that many clicks don't get tiring.
            App.Audio.Play(Sound, pitch: 0.96f + 0.08f * App.Random.NextSingle());
        }
    }

    private void Act()
    {
        var app = App;
        OnClick();
        var flow = Click?.Invoke() ?? Task.CompletedTask;
        app.OnButtonClicked(this);
        Clicked?.Invoke();
        if (_listener?.Invoke() is { } own)
        {
            own.LogFailure(app.Log, $"{EventId}: the click of a button");
            flow = Task.WhenAll(flow, own);
        }

        _flow = flow;
    }

    private void Sink()
    {
        _isHeld = true;
        SetPressed(MathF.Max(_pressed, FirstStep));
        Move(1, SinkSeconds, Ease.OutQuad).OnComplete(RiseUnlessHeld);
    }

    /// <summary>Even after a short touch, the face first sinks completely.</summary>
    private void LetGo()
    {
        if (_isHeld)
        {
            _isHeld = false;
            if (_motion is not { IsAlive: true })
            {
                RiseUnlessHeld();
            }
        }
    }

    private void RiseUnlessHeld()
    {
        if (!_isHeld)
        {
            Move(0, RiseSeconds, Ease.OutBack);
        }
    }

    private Tween Move(float pressed, float seconds, Ease ease)
    {
        _motion?.Kill();
        return _motion = Tween.Value(_pressed, pressed, seconds, SetPressed).Ease(ease).On(this);
    }

    private void SetPressed(float pressed)
    {
        float depth = _face?.Style.Depth ?? 0;
        if (depth > 0)
        {
            _face!.Pressed = pressed;
            if (Content is not null)
            {
                Content.AnchoredPosition = new Vector2(0, -pressed * depth);
            }
        }
        else
        {
            // A flat face can't sink, so the button shrinks a little, relative to its current scale.
            float shrunk = 1 - 0.04f * pressed;
            Transform.LocalScale *= shrunk / _shrunk;
            _shrunk = shrunk;
        }

        _pressed = pressed;
    }

    private void Unlight()
    {
        if (_face is not null)
        {
            _face.IsLit = false;
        }
    }

    private void ShowState()
    {
        var group = GetComponent<CanvasGroup>();
        bool isPale = !_isInteractable || _looksOff;
        if (group is null && !isPale)
        {
            return;
        }

        (group ?? SceneObject.AddComponent<CanvasGroup>()).IsPale = isPale;
        if (!_isInteractable)
        {
            Unlight();
        }
    }
}
