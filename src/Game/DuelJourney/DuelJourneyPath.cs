using System.Numerics;

namespace Studio.Game;

/// <summary>
/// The path through a boss's land, from the player's end (0) to the boss (1). The background pictures show it in the same position.
/// </summary>
internal static class DuelJourneyPath
{
    private const int Samples = 200;

    /// <summary>Returns a position on the path, relative to the centre of the screen.</summary>
    public static Vector2 At(float way) => new((340 - (200 * way)) * MathF.Sin(MathF.PI * 3 * (1 - way)), (740 * way) - 520);

    /// <summary>Returns the scale of objects on the path. Distant ones are smaller.</summary>
    public static float ScaleAt(float way) => 1 - (0.4f * way);

    /// <summary>Returns the positions of the opponents on the path, spaced so that they don't overlap.</summary>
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
