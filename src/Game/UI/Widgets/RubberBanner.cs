using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Stretches open when it is made, and fades by itself.</summary>
public sealed class RubberBanner : Component
{
    private const float Sliver = 10;

    /// <summary>What fades; without one, the banner's own graphic.</summary>
    public CanvasGroup? ContainingGroup;

    public float IntroSpeed = 0.4f;
    public float FadeDelay = 1;
    public float FadeSpeed = 0.25f;

    protected override void Start()
    {
        var size = Transform.SizeDelta;
        Transform.SizeDelta = new Vector2(Sliver, size.Y);
        Transform.SizeTo(size, IntroSpeed).Ease(Ease.OutBack);
        (ContainingGroup?.FadeTo(0, FadeSpeed) ?? GetComponent<Graphic>()?.FadeTo(0, FadeSpeed))?.Delay(FadeDelay);
    }
}
