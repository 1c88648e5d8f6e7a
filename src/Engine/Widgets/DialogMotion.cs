using System.Numerics;

namespace Studio.Engine;

/// <summary>
/// Opens and closes a dialog: the curtain fades in while the box pops up. The topmost dialog is asked to close by the
/// Escape or back key and by a tap beside its box. Touches of the first moment were meant for what was there before.
/// </summary>
public sealed class DialogMotion : Component, IPointerClick, IPointerDown
{
    /// <summary>Nobody sees a dialog and touches it in less time than this; the second half of a double tap does.</summary>
    private const float DeafSeconds = 0.2f;

    /// <summary>What covers the screen below the dialog.</summary>
    public Graphic? Curtain;

    /// <summary>The dialog itself.</summary>
    public RectTransform Box = null!;

    /// <summary>Called when the player wants the dialog to close; it decides, and may then call <see cref="PlayClose"/>.</summary>
    public LayoutCall? Close;

    public bool ClosesByKey = true;

    public bool ClosesByTap = true;

    /// <summary>Closes also by a tap on what the dialog shows, as where there is no box to tap beside.</summary>
    public bool ClosesByAnyTap;

    /// <summary>The size from which the box pops up; 1 for what fills the screen.</summary>
    public float FirstScale = 0.8f;

    /// <summary>How far from its place the box comes, as a sheet does from below.</summary>
    public Vector2 FirstShift;

    /// <summary>What these hold pops up piece by piece when the box is there.</summary>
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

    /// <summary>Ends when the dialog has opened.</summary>
    public Task Opened { get; private set; } = Task.CompletedTask;

    /// <summary>True from the beginning of the closing movement.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>Plays the closing movement; the dialog takes no touches any more. The task ends with it.</summary>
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

    /// <summary>A tap there asks the dialog to close.</summary>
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
        _hearsFrom = App.Clock.Time + DeafSeconds;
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

    /// <summary>Runs when the dialog has been filled.</summary>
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

        // While it moves, the box is one picture that fades as a whole.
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
