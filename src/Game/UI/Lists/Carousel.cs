using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows one of several pages, with a dot for each. Pages are turned by buttons, by swipes or automatically.</summary>
public sealed partial class Carousel : Component
{
    /// <summary>The pages in order.</summary>
    public List<RectTransform> Contents = [];

    public List<CarouselDot> Dots = [];

    /// <summary>Distance that a finger must move to turn the page.</summary>
    public float SwipeThreshold = 90;

    public bool DoAutoRotation;

    /// <summary>Seconds between two automatic turns.</summary>
    public float AutoRotationSpeed = 4;

    /// <summary>Seconds without automatic turns after the last touch.</summary>
    public float AutoRotationDelay = 5;

    /// <summary>Seconds before the first automatic turn.</summary>
    public float AutoRotationInitialDelay = 4;

    /// <summary>Duration of an automatic turn in seconds; 0 changes the page immediately.</summary>
    public float AutoAnimationSpeed = 0.6f;

    /// <summary>Duration of a manual turn in seconds; 0 changes the page immediately.</summary>
    public float ManualAnimationSpeed = 0.45f;

    /// <summary>Whether the first page follows the last one.</summary>
    public bool ShouldLoop = true;

    public SceneObject? BackButton;
    public SceneObject? ForwardButton;

    /// <summary>Whether the forward button stays visible on the last page.</summary>
    public bool LeaveForwardButton;

    public System.Numerics.Vector2 OffScreenAnchorPositionRight = new(1080, 0);
    public System.Numerics.Vector2 OffScreenAnchorPositionLeft = new(-1080, 0);
    public System.Numerics.Vector2 AnchorPositionCenter;

    private readonly HashSet<int> _remaining = [];
    private bool _isTurning;

    /// <summary>Raised when every page has been shown.</summary>
    public event Action? OnAllContentViewed;

    /// <summary>Raised when the carousel turns forward from the last page, or would do so if it looped.</summary>
    public event Action? OnFinalSlideClicked;

    public event Action<int>? OnActiveIndexChanged;

    public int ActiveIndex { get; private set; }

    /// <summary>Shows the first page. Automatic turning starts only with <see cref="BeginDisplay"/>.</summary>
    public void Init()
    {
        _isTouchActive = true;
        Begin();
        ShowButtons();
        OnActiveIndexChanged?.Invoke(0);
    }

    /// <summary>Shows the first page, and starts automatic turning.</summary>
    public void Reset()
    {
        BeginDisplay();
        Begin();
        ShowButtons();
        OnActiveIndexChanged?.Invoke(0);
    }

    public void OnForwardClicked()
    {
        _lastTouch = Now;
        AdvanceCarousel(false);
    }

    public void OnBackClicked()
    {
        _lastTouch = Now;
        ReverseCarousel();
    }

    public void HandleAutoRotation() => AdvanceCarousel(true);

    /// <summary>Turns to the next page.</summary>
    public void AdvanceCarousel(bool automatic)
    {
        if (_isTurning)
        {
            return;
        }

        int next = (ActiveIndex + 1) % Contents.Count;
        if (next == 0)
        {
            OnFinalSlideClicked?.Invoke();
            if (!ShouldLoop)
            {
                return;
            }
        }

        _remaining.Remove(next);
        Turn(next, automatic ? AutoAnimationSpeed : ManualAnimationSpeed, OffScreenAnchorPositionRight.X, OffScreenAnchorPositionLeft.X);
        if (_remaining.Count == 0)
        {
            OnAllContentViewed?.Invoke();
        }
    }

    public void ReverseCarousel()
    {
        if (!_isTurning && (ActiveIndex > 0 || ShouldLoop))
        {
            Turn((ActiveIndex + Contents.Count - 1) % Contents.Count, ManualAnimationSpeed, OffScreenAnchorPositionLeft.X, OffScreenAnchorPositionRight.X);
        }
    }

    private void Begin()
    {
        _isTurning = false;
        ActiveIndex = 0;
        _remaining.Clear();
        for (int i = 0; i < Contents.Count; i++)
        {
            Contents[i].KillTweens();
            if (i > 0)
            {
                _remaining.Add(i);
            }
        }

        PutInPlace(Contents[0]);
        ShowOnlyActive();
        ShowDots();
    }

    private void Turn(int page, float seconds, float from, float to)
    {
        if (page == ActiveIndex)
        {
            return;
        }

        var old = Contents[ActiveIndex];
        var next = Contents[page];
        ActiveIndex = page;
        next.SceneObject.GetComponent<ClipPlayer>()?.Reset();
        next.SceneObject.SetActive(true);
        ShowButtons();
        ShowDots();
        if (seconds > 0)
        {
            _isTurning = true;
            old.MoveXTo(to, seconds).Ease(Ease.OutQuint);
            next.AnchoredPosition = next.AnchoredPosition with { X = from };
            next.MoveXTo(AnchorPositionCenter.X, seconds).Ease(Ease.OutQuint).OnComplete(() =>
            {
                _isTurning = false;
                ShowOnlyActive();
            });
        }
        else
        {
            PutInPlace(next);
            ShowOnlyActive();
        }

        OnActiveIndexChanged?.Invoke(page);
    }

    private void PutInPlace(RectTransform page) => page.AnchoredPosition = page.AnchoredPosition with { X = AnchorPositionCenter.X };

    private void ShowOnlyActive()
    {
        for (int i = 0; i < Contents.Count; i++)
        {
            Contents[i].SceneObject.SetActive(i == ActiveIndex);
        }
    }

    private void ShowDots()
    {
        for (int i = 0; i < Dots.Count; i++)
        {
            Dots[i].Toggle(i == ActiveIndex);
        }
    }

    private void ShowButtons()
    {
        BackButton.SafeSetActive(ShouldLoop || ActiveIndex > 0);
        if (!LeaveForwardButton)
        {
            ForwardButton.SafeSetActive(ShouldLoop || ActiveIndex < Contents.Count - 1);
        }
    }
}
