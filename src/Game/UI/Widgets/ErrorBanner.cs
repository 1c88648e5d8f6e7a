using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>An error message that drops in from above and fades out after a moment.</summary>
public sealed class ErrorBanner : Component, IPassingOverlay
{
    private const float Drop = 500;
    private const float StaySeconds = 1.5f;

    private Vector2? _initialPosition;
    private Tween? _activeTween;

    public CanvasGroup ContainingCanvas => field ??= SceneObject.GetOrAddComponent<CanvasGroup>();

    /// <summary>Shows the banner. If it is already visible, its animation restarts.</summary>
    public void Display()
    {
        _initialPosition ??= Transform.AnchoredPosition;
        SceneObject.SetActive(true);
        _activeTween?.Kill();
        ContainingCanvas.Alpha = 0;
        Transform.AnchoredPosition = _initialPosition.Value + new Vector2(0, Drop);
        _activeTween = new Sequence()
            .Append(Transform.MoveTo(_initialPosition.Value, 0.3f).Ease(Ease.OutBack))
            .Join(ContainingCanvas.FadeTo(1, 0.2f))
            .Wait(StaySeconds)
            .Append(ContainingCanvas.FadeTo(0, 0.3f))
            .Append(() => SceneObject.SetActive(false));
    }
}
