using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A hand that moves as if tapping, to show the player what to touch.</summary>
public sealed class TutorialGesture : Component, IPassingOverlay
{
    private const float Reach = 36;
    private const float Seconds = 0.45f;

    /// <summary>The animated hand. It is a child, so that this object can be positioned independently of the animation.</summary>
    public RectTransform Hand = null!;

    protected override void OnEnable()
    {
        Hand.AnchoredPosition = new Vector2(0, -Reach);
        Hand.MoveTo(Vector2.Zero, Seconds).Ease(Ease.InOutSine).Loop(LoopKind.Yoyo);
    }

    protected override void OnDisable() => Hand.KillTweens();
}
