using System.Numerics;

namespace Studio.Game;

/// <summary>The way through a boss's land, from the player's feet (0) to the boss's (1). The pictures of the lands show it at the same place.</summary>
internal static class DuelJourneyPath
{
    private const int Samples = 200;

    /// <summary>The distance from the middle of the screen.</summary>
    public static Vector2 At(float way) => new((340 - (200 * way)) * MathF.Sin(MathF.PI * 3 * (1 - way)), (740 * way) - 520);

    /// <summary>What is far away is smaller.</summary>
    public static float ScaleAt(float way) => 1 - (0.4f * way);

    /// <summary>The places of the rivals on the path, no nearer to each other than they are large.</summary>
    public static float[] FindStops(int count)
    {
        float[] lengths = new float[Samples + 1];
        for (int i = 1; i <= Samples; i++)
        {
            float way = (float)i / Samples;
            lengths[i] = lengths[i - 1] + (Vector2.Distance(At(way), At(way - (1f / Samples))) / ScaleAt(way));
        }

        return [.. Enumerable.Range(0, count).Select(stop => (float)Array.FindIndex(lengths, length => length >= lengths[^1] * (stop + 0.4f) / (count + 0.5f)) / Samples)];
    }
}
