using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A banner that stretches open when it is created, and fades out by itself.</summary>
public sealed class RubberBanner : Component, IPassingOverlay
{
    /// <summary>The group to fade. Defaults to the banner itself.</summary>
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
