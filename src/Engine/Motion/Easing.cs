namespace Studio.Engine;

/// <summary>The curves behind <see cref="Ease"/>. Each starts at 0 and ends at 1; some overshoot on the way.</summary>
public static class Easing
{
    /// <summary>The easing of tweens that set no other.</summary>
    public const Ease Default = Ease.OutQuad;

    private const float Overshoot = 1.70158f;

    /// <summary>Returns the progress after a share of the time, both from 0 to 1.</summary>
    public static float At(Ease ease, float t)
    {
        if (t <= 0 || t >= 1)
        {
            return t <= 0 ? 0 : 1;
        }

        // The enum lists in, out and in-out of each curve in turn.
        int index = (int)ease - 1;
        return index < 0 ? t : (index % 3) switch
        {
            0 => In(index / 3, t),
            1 => 1 - In(index / 3, 1 - t),
            _ => InOut(index / 3, t),
        };
    }

    private static float InOut(int curve, float t)
    {
        if (t > 0.5f)
        {
            return 1 - InOut(curve, 1 - t);
        }

        // These two overshoot less over half the distance, so they are made stronger to look the same.
        return curve switch
        {
            7 => Back(2 * t, Overshoot * 1.525f) / 2,
            8 => Elastic(2 * t, 0.45f) / 2,
            _ => In(curve, 2 * t) / 2,
        };
    }

    private static float In(int curve, float t) => curve switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => MathF.Pow(2, 10 * (t - 1)),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => Back(t, Overshoot),
        8 => Elastic(t, 0.3f),
        _ => 1 - Bounce(1 - t),
    };

    private static float Back(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    private static float Elastic(float t, float period) => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - period / 4) * 2 * MathF.PI / period);

    private static float Bounce(float t)
    {
        const float strength = 7.5625f;
        return t switch
        {
            < 1 / 2.75f => strength * t * t,
            < 2 / 2.75f => strength * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f,
            < 2.5f / 2.75f => strength * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f,
            _ => strength * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f,
        };
    }
}
