using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A clock that pops up and whose hand then turns.</summary>
public sealed class ClockAnimation : Component
{
    public RectTransform ClockArm = null!;

    /// <summary>In degrees around each axis. The hand turns by the full difference, which can be more than one rotation.</summary>
    public Vector3 ClockArmStartRotation;
    public Vector3 ClockArmEndRotation;
    public float ArmDuration = 0.75f;
    public bool DoFadeIn;
    public float FadeDuration = 0.2f;
    public bool DoScale;
    public float ScaleDuration = 0.5f;

    private CanvasGroup? Group => GetComponent<CanvasGroup>();

    public void ResetUI()
    {
        ClockArm.LocalAngles = ClockArmStartRotation;
        if (DoScale)
        {
            Transform.LocalScale = Vector3.Zero;
        }

        if (DoFadeIn && Group is { } group)
        {
            group.Alpha = 0;
        }
    }

    public void Play()
    {
        var sequence = new Sequence();
        if (DoFadeIn && Group is { } group)
        {
            sequence.Append(group.FadeTo(1, FadeDuration));
        }

        if (DoScale)
        {
            sequence.Join(Transform.ScaleTo(1, ScaleDuration).Ease(Ease.OutElastic));
        }

        sequence.Append(ClockArm.TurnRoundTo(ClockArmEndRotation, ArmDuration).Ease(Ease.OutBack)).On(this);
    }
}
