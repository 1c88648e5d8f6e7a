using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A hand that taps in the air over what the player should touch.</summary>
public sealed class TutorialGesture : Component, IPassingOverlay
{
    private const float Reach = 36;
    private const float Seconds = 0.45f;

    /// <summary>The hand itself, whose place among its siblings stays free for moving it.</summary>
    public RectTransform Hand = null!;

    protected override void OnEnable()
    {
        Hand.AnchoredPosition = new Vector2(0, -Reach);
        Hand.MoveTo(Vector2.Zero, Seconds).Ease(Ease.InOutSine).Loop(LoopKind.Yoyo);
    }

    protected override void OnDisable() => Hand.KillTweens();
}
