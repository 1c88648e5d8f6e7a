using System.Numerics;

namespace Studio.Engine;

/// <summary>
/// A surface that can be clicked: its face sinks with what lies on it, and springs back. While the task of a handler runs,
/// further clicks do nothing.
/// </summary>
public class Button : Component, IPointerClick, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    private const float SinkSeconds = 0.05f;
    private const float RiseSeconds = 0.22f;

    /// <summary>How far the face sinks in the very frame of the touch.</summary>
    private const float FirstStep = 0.4f;

    /// <summary>What lies on the face and moves with it.</summary>
    public RectTransform? Content;

    /// <summary>The method that the layout names.</summary>
    public LayoutCall? Click;

    /// <summary>What the game hears this button by; see <see cref="EngineApp.ButtonClicked"/>.</summary>
    public string EventId = "";

    /// <summary>The sound of a click; empty for none.</summary>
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

    /// <summary>Called after the layout's own method.</summary>
    public event Action? Clicked;

    /// <summary>What the last click began still runs.</summary>
    public bool IsBusy => !_flow.IsCompleted;

    /// <summary>Off: the button is grey and does nothing.</summary>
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

    /// <summary>The button is grey, though a click still does something, such as telling why.</summary>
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

    /// <summary>Takes all listeners that code has added off, and puts one in their place if given.</summary>
    public void SetListener(Action? listener) => (Clicked, _listener) = (listener, null);

    /// <summary>Takes all listeners that code has added off, and puts one in their place whose task guards the button.</summary>
    public void SetListener(Func<Task> listener) => (Clicked, _listener) = (null, listener);

    /// <summary>Does all that a click does, with its sound and movement.</summary>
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

    /// <summary>A face that the finger has slid off rises: letting go there does nothing.</summary>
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

    /// <summary>What a click does of itself, before anyone who listens: here, its sound.</summary>
    protected virtual void OnClick()
    {
        if (Sound.Length > 0)
        {
            // A little higher or lower each time, so that many clicks don't tire the ear.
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

    /// <summary>However short the touch was, the face first sinks to its end.</summary>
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
            // A flat face has nowhere to sink: it shrinks a little, on top of whatever scale it has.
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
