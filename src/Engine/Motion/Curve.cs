/*
 * Interpolates between points with cubic Hermite pieces. The constructor sorts the points once, At
 * picks the two around x, and Slope derives the steepness at each from its neighbours, so
 * adjoining pieces meet without a kink.
 */
using System.Globalization;
using System.Numerics;

namespace Studio.Engine;

/// <summary>A smooth curve through authored points, with x from 0 to 1.</summary>
public sealed class Curve
{
    private readonly Vector2[] _points;

    public Curve(params IEnumerable<Vector2> points)
    {
        _points = [.. points.OrderBy(p => p.X)];
        if (_points.Length == 0)
        {
            throw new ArgumentException("A curve needs at least one point.", nameof(points));
        }
    }

    /// <summary>Reads "x y, x y, …".</summary>
    public static Curve Parse(string text) => new(text.Split(',').Select(ReadPoint));

    /// <summary>Returns the value at x. Beyond the ends it is constant.</summary>
    public float At(float x)
    {
        // Finds the first point strictly right of x: -1 means x is at or past the last point, 0
        // that it lies before the first. Otherwise a.X <= x < b.X, so width can't be 0.
        int next = Array.FindIndex(_points, p => p.X > x);
        if (next <= 0)
        {
            return next < 0 ? _points[^1].Y : _points[0].Y;
        }

        var (a, b) = (_points[next - 1], _points[next]);
        float width = b.X - a.X;
        float t = (x - a.X) / width;
        float t2 = t * t;
        float t3 = t2 * t;
        // Slopes are per unit of x, so width converts them to t. For 0 0, 0.5 1, 1 0 at x = 0.25,
        // t is 0.5 and the slopes are 2 and 0, which gives 0.125 + 0.5 = 0.625.
        return (2 * t3 - 3 * t2 + 1) * a.Y + (t3 - 2 * t2 + t) * width * Slope(next - 1) + (3 * t2 - 2 * t3) * b.Y + (t3 - t2) * width * Slope(next);
    }

    private float Slope(int index)
    {
        // At either end the point stands in for its missing neighbour, which leaves the slope of
        // the one adjoining piece. A single point gives 0.
        var before = _points[Math.Max(index - 1, 0)];
        var after = _points[Math.Min(index + 1, _points.Length - 1)];
        return after.X > before.X ? (after.Y - before.Y) / (after.X - before.X) : 0;
    }

    private static Vector2 ReadPoint(string text)
    {
        string[] parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return parts.Length == 2
            && float.TryParse(parts[0], CultureInfo.InvariantCulture, out float x)
            && float.TryParse(parts[1], CultureInfo.InvariantCulture, out float y)
            ? new Vector2(x, y)
            : throw new FormatException($"'{text.Trim()}' is not a point of a curve; write x y, x y, …");
    }
}
