using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Drops in from above with what went wrong, and fades after a moment.</summary>
public sealed class ErrorBanner : Component, IPassingOverlay
{
    private const float Drop = 500;
    private const float StaySeconds = 1.5f;

    private Vector2? _initialPosition;
    private Tween? _activeTween;

    public CanvasGroup ContainingCanvas => field ??= SceneObject.GetOrAddComponent<CanvasGroup>();

    /// <summary>Shows the banner, from the start again when it is already there.</summary>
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
