using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Projects the points of a rotated cube with an edge length of 1.</summary>
internal readonly struct CubeView(Quaternion turn, SKPoint middle, float edge, float eye, float half)
{
    /// <summary>Points as near as the front of a resting cube are shown at their own size.</summary>
    private readonly float _focus = edge * (eye - half);

    /// <summary>The size of an edge at the cube's centre.</summary>
    public float Scale => _focus / eye;

    public Vector3 Turned(Vector3 v) => Vector3.Transform(v, turn);

    /// <summary>Returns whether a side with this normal is visible, and not at too flat an angle.</summary>
    public bool Sees(Vector3 normal, float least = 0)
    {
        var n = Turned(normal);
        return Vector3.Dot(n, new Vector3(0, 0, eye) - n * half) > least * eye;
    }

    public SKPoint Point(Vector3 v)
    {
        var p = Turned(v);
        float k = _focus / (eye - p.Z);
        return new SKPoint(middle.X + p.X * k, middle.Y - p.Y * k);
    }

    /// <summary>Returns the matrix from the unit square to a parallelogram in space, as seen by the viewer.</summary>
    public SKMatrix Plane(Vector3 corner, Vector3 right, Vector3 down)
    {
        var (o, u, v) = (Turned(corner), Turned(right), Turned(down));
        var depth = new Vector3(-u.Z, -v.Z, eye - o.Z);
        var x = new Vector3(u.X, v.X, o.X) * _focus + middle.X * depth;
        var y = new Vector3(-u.Y, -v.Y, -o.Y) * _focus + middle.Y * depth;
        return new SKMatrix(x.X, x.Y, x.Z, y.X, y.Y, y.Z, depth.X, depth.Y, depth.Z);
    }

    /// <summary>Returns the outline of a cube whose corners have this distance from the planes through its centre.</summary>
    public SKPath Outline(float reach)
    {
        var points = new SKPoint[8];
        for (int i = 0; i < 8; i++)
        {
            points[i] = Point(new Vector3((i & 1) == 0 ? -reach : reach, (i & 2) == 0 ? -reach : reach, (i & 4) == 0 ? -reach : reach));
        }

        Array.Sort(points, static (a, b) => a.X != b.X ? a.X.CompareTo(b.X) : a.Y.CompareTo(b.Y));
        using var path = new SKPathBuilder();
        path.MoveTo(points[0]);
        AddChain(path, points);
        Array.Reverse(points);
        AddChain(path, points);
        path.Close();
        return path.Detach();
    }

    /// <summary>Adds one side of the convex hull of sorted points, without its first point.</summary>
    private static void AddChain(SKPathBuilder path, SKPoint[] points)
    {
        var chain = new List<SKPoint>();
        foreach (var point in points)
        {
            while (chain.Count > 1 && Cross(chain[^2], chain[^1], point) <= 0)
            {
                chain.RemoveAt(chain.Count - 1);
            }

            chain.Add(point);
        }

        foreach (var point in chain.Skip(1))
        {
            path.LineTo(point);
        }
    }

    private static float Cross(SKPoint a, SKPoint b, SKPoint c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
}
