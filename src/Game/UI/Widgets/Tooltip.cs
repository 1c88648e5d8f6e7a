using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A speech bubble that pops up with a text, stays for a moment and disappears.</summary>
public sealed class Tooltip : Component, IPassingOverlay
{
    /// <summary>If set, the bubble's scale is animated. Defaults to the group on the same object.</summary>
    public CanvasGroup? TooltipCanvasGroup;

    public TextLabel? TooltipText;
    public float FadeDurationSeconds = 0.25f;
    public float FullyVisibleDurationSeconds = 1.25f;

    /// <summary>The arrow that points at the object that the bubble belongs to.</summary>
    public RectTransform? Tip;

    private const float Margin = 16;

    private bool _isShowing;
    private Tween? _fadeTweener;

    public void Show(string text) => ShowAsync(text).WrapErrors();

    public void ShowLocKey(string locKey) => Show(Loc.alize(locKey));

    public void ShowLocKey(LocalizationSheet locSheet, string locKey) => Show(Loc.alize(locSheet, locKey));

    /// <summary>Shows a text. Completes when the bubble has disappeared. If the bubble is already visible, only its text changes.</summary>
    public async Task ShowAsync(string text)
    {
        TooltipText.SafeSetText(text);
        if (_isShowing)
        {
            return;
        }

        _isShowing = true;
        TooltipCanvasGroup ??= GetComponent<CanvasGroup>();
        var bubble = SceneObject;
        var waits = App.Waits;
        bubble.SetActive(true);
        StayOnScreen();
        if (TooltipCanvasGroup.Exists())
        {
            bubble.Transform.LocalScale = new Vector3(0, 0, 1);
            Scale(1, FadeDurationSeconds, Ease.OutBack);
            await waits.Milliseconds(Milliseconds(FadeDurationSeconds));
        }

        await waits.Milliseconds(Milliseconds(FullyVisibleDurationSeconds));
        if (bubble.Exists() && TooltipCanvasGroup.Exists())
        {
            float seconds = FadeDurationSeconds - 0.1f;
            Scale(0, seconds, Ease.OutExpo);
            await waits.Milliseconds(Milliseconds(seconds));
        }

        bubble.SafeSetActive(false);
        _isShowing = false;
    }

    /// <summary>Hides the bubble immediately.</summary>
    public void Hide() => SceneObject.SetActive(false);

    public void KillFadeTween() => _fadeTweener?.Kill();

    /// <summary>Moves the bubble inwards if it would leave the screen, and keeps its arrow in place.</summary>
    private void StayOnScreen()
    {
        if (Tip is null || !ServiceLocator.UI.HasScreen)
        {
            return;
        }

        Transform.LocalScale = Vector3.One;
        Transform.AnchoredPosition += new Vector2(Tip.AnchoredPosition.X, 0);
        var screen = ServiceLocator.UI.SceneCanvas.Transform.WorldCorners();
        var box = Transform.WorldCorners();
        float shift = MathF.Max(0, screen[0].X + Margin - box[0].X) - MathF.Max(0, box[2].X + Margin - screen[2].X);
        Transform.AnchoredPosition += new Vector2(shift, 0);
        Tip.AnchoredPosition = Tip.AnchoredPosition with { X = -shift };
    }

    private static int Milliseconds(float seconds) => (int)(seconds * 1000);

    private void Scale(float end, float seconds, Ease ease)
    {
        KillFadeTween();
        _fadeTweener = Transform.ScaleTo(end, seconds).Ease(ease);
    }
}
