using System.Numerics;

namespace Studio.Engine;

/// <summary>
/// Animates opening and closing of a dialog: the dimmer fades in while the box pops up. Escape, the back key and a tap beside the box ask the topmost
/// dialog to close. Touches right after opening are ignored, because they were meant for what was there before.
/// </summary>
public sealed class DialogMotion : Component, IPointerClick, IPointerDown
{
    /// <summary>The dimmer that covers the screen below the dialog.</summary>
    public Graphic? Curtain;

    /// <summary>The dialog's box.</summary>
    public RectTransform Box = null!;

    /// <summary>Called when the player asks to close the dialog. It decides, and can then call <see cref="PlayClose"/>.</summary>
    public LayoutCall? Close;

    public bool ClosesByKey = true;

    public bool ClosesByTap = true;

    /// <summary>A tap on the dialog itself closes it, too. For dialogs without a box to tap beside.</summary>
    public bool ClosesByAnyTap;

    /// <summary>The initial scale of the box when it pops up. 1 for dialogs that fill the screen.</summary>
    public float FirstScale = 0.8f;

    /// <summary>The initial offset of the box, for example for a sheet that slides in from below.</summary>
    public Vector2 FirstShift;

    /// <summary>The children of these objects pop up one after the other once the box is open.</summary>
    public RectTransform[]? Late;

    public float OpenSeconds = 0.28f;

    public float CloseSeconds = 0.16f;

    private const float LateSeconds = 0.36f;
    private const float LateStep = 0.07f;

    private Sequence? _motion;
    private Vector2 _place;
    private PictureBoundary? _picture;
    private bool _isPressed;
    private double _hearsFrom;

    /// <summary>Completes when the dialog has opened.</summary>
    public Task Opened { get; private set; } = Task.CompletedTask;

    /// <summary>True once the closing animation has started.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>Plays the closing animation. The dialog ignores touches from now on. The task completes at the end of the animation.</summary>
    public Task PlayClose()
    {
        if (!IsClosing)
        {
            IsClosing = true;
            _hearsFrom = double.PositiveInfinity;
            BoxGroup.IsInteractable = false;
            Begin(new Sequence()
                .Insert(0, Box.ScaleTo((1 + 2 * FirstScale) / 3, CloseSeconds).Ease(Ease.InQuad))
                .Insert(0, Box.MoveTo(_place + FirstShift, CloseSeconds).Ease(Ease.InQuad))
                .Insert(0, BoxGroup.FadeTo(0, CloseSeconds).Ease(Ease.InQuad)), 0, CloseSeconds);
        }

        return _motion?.Ended ?? Task.CompletedTask;
    }

    /// <summary>Returns whether a tap on this object asks the dialog to close.</summary>
    internal bool ClosesBy(SceneObject? touched) => ClosesByAnyTap || (ClosesByTap && Curtain.Exists() && touched == Curtain.SceneObject);

    void IPointerDown.OnPointerDown(PointerEvent e) => _isPressed = Opened.IsCompleted;

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (ClosesBy(e.Target) && ClosesBy(e.Pressed) && _isPressed && !IsClosing)
        {
            Close?.Invoke();
        }
    }

    protected internal override void OnEnable()
    {
        IsClosing = false;
        var group = BoxGroup;
        group.IsInteractable = false;
        _hearsFrom = App.Clock.Time + InputRouter.ReactionSeconds;
        group.Alpha = 0;
        Box.LocalScale = new(FirstScale);
        _place = Box.AnchoredPosition;
        Box.AnchoredPosition = _place + FirstShift;
        if (Curtain is not null)
        {
            Curtain.Alpha = 0;
        }

        Begin(new Sequence()
            .Insert(0, Box.ScaleTo(1, OpenSeconds).Ease(Ease.OutBack))
            .Insert(0, Box.MoveTo(_place, OpenSeconds).Ease(Ease.OutCubic))
            .Insert(0, group.FadeTo(1, OpenSeconds / 3)), 1, OpenSeconds * 0.8f);
        Opened = _motion!.Ended;
    }

    /// <summary>Runs after the dialog was filled with its content.</summary>
    protected internal override void Start()
    {
        float delay = OpenSeconds * 0.6f;
        foreach (var piece in (Late ?? []).SelectMany(part => part.SceneObject.Children).Where(piece => piece.ActiveSelf))
        {
            var scale = piece.Transform.LocalScale;
            piece.Transform.LocalScale = default;
            piece.Transform.ScaleTo(scale, LateSeconds).Ease(Ease.OutBack).Delay(delay);
            delay += LateStep;
        }
    }

    protected internal override void OnDisable()
    {
        _motion?.Kill();
        EndMotion();
        Box.AnchoredPosition = _place;
    }

    protected internal override void Update()
    {
        if (App.Clock.Time >= _hearsFrom)
        {
            _hearsFrom = double.PositiveInfinity;
            BoxGroup.IsInteractable = true;
        }

        if (ClosesByKey && Close is not null && !IsClosing && App.Input.WasPressed(Key.Escape) && IsTopmost && App.Input.Take(Key.Escape))
        {
            Close.Invoke();
        }
    }

    private CanvasGroup BoxGroup => Box.SceneObject.GetOrAddComponent<CanvasGroup>();

    private bool IsTopmost => ReferenceEquals(this, App.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<DialogMotion>()).LastOrDefault(dialog => dialog is { IsActiveAndEnabled: true, IsClosing: false }));

    private void Begin(Sequence motion, float curtainAlpha, float seconds)
    {
        _motion?.Kill();
        EndMotion();
        if (Curtain is not null)
        {
            motion.Insert(0, Curtain.FadeTo(curtainAlpha, seconds));
        }

        // While it moves, the box is cached as one picture and fades as a whole.
        _picture = Box.SceneObject.Boundary is null ? Box.SceneObject.AddComponent<PictureBoundary>() : null;
        _motion = motion.OnComplete(EndMotion);
    }

    private void EndMotion()
    {
        if (_picture.Exists())
        {
            Box.SceneObject.Destroy(_picture);
        }

        _picture = null;
    }
}
