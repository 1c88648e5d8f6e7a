using System.Numerics;

namespace Studio.Engine;

/// <summary>Calculates the turning points of swings that start and end at rest.</summary>
internal static class Swings
{
    /// <summary>Swings to one side, then back and beyond as far as the elasticity allows.</summary>
    public static Vector3[] Punch(Vector3 reach, float seconds, int swingsPerSecond, float elasticity)
    {
        var stops = new Vector3[Count(seconds, swingsPerSecond) + 1];
        for (int i = 1; i < stops.Length - 1; i++)
        {
            float strength = 1 - (i - 1f) / (stops.Length - 1);
            stops[i] = reach * (i % 2 == 1 ? strength : -strength * Math.Clamp(elasticity, 0, 1));
        }

        return stops;
    }

    /// <summary>Shakes to and fro across the centre, at another angle each time.</summary>
    public static Vector3[] Shake(Vector2 reach, float seconds, int swingsPerSecond, Random random)
    {
        var stops = new Vector3[Count(seconds, swingsPerSecond) + 1];
        float angle = random.NextSingle() * MathF.Tau;
        for (int i = 1; i < stops.Length - 1; i++)
        {
            float strength = 1 - (i - 1f) / (stops.Length - 1);
            stops[i] = new Vector3(reach * new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * strength, 0);
            angle += MathF.PI * (0.5f + random.NextSingle());
        }

        return stops;
    }

    private static int Count(float seconds, int swingsPerSecond) => Math.Max(2, (int)(seconds * swingsPerSecond));
}
