using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Stretches open when it is made, and fades by itself.</summary>
public sealed class RubberBanner : Component, IPassingOverlay
{
    /// <summary>What fades, if not the banner itself.</summary>
    public CanvasGroup? ContainingGroup;

    public float IntroSpeed = 0.4f;
    public float FadeDelay = 1;
    public float FadeSpeed = 0.25f;

    protected override void Start()
    {
        ContainingGroup ??= GetComponent<CanvasGroup>();
        Transform.LocalScale = new Vector3(0.02f, 1, 1);
        Transform.ScaleXTo(1, IntroSpeed).Ease(Ease.OutBack);
        (ContainingGroup?.FadeTo(0, FadeSpeed) ?? GetComponent<Graphic>()?.FadeTo(0, FadeSpeed))?.Delay(FadeDelay);
    }
}
