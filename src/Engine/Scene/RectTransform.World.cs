using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>The transform seen from the scene, whatever its parents do.</summary>
public sealed partial class RectTransform
{
    /// <summary>The pivot's place in the scene.</summary>
    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Matrix4x4.Invert(ParentToWorld, out var inverse) ? Vector3.Transform(value, inverse) : value;
    }

    /// <summary>Turns places seen from the pivot into places in the scene.</summary>
    public Matrix4x4 LocalToWorld
    {
        get
        {
            Settle();
            return ToWorld(out _);
        }
    }

    /// <summary>The corners in the scene: lower left, upper left, upper right, lower right.</summary>
    public Vector3[] WorldCorners()
    {
        var matrix = LocalToWorld;
        var r = Rect;
        return
        [
            Vector3.Transform(new Vector3(r.Left, r.Top, 0), matrix),
            Vector3.Transform(new Vector3(r.Left, r.Bottom, 0), matrix),
            Vector3.Transform(new Vector3(r.Right, r.Bottom, 0), matrix),
            Vector3.Transform(new Vector3(r.Right, r.Top, 0), matrix),
        ];
    }

    /// <summary>A place in the scene, seen from the pivot.</summary>
    public Vector2 WorldToLocal(Vector2 world)
    {
        if (!Matrix4x4.Invert(Flat(LocalToWorld), out var inverse))
        {
            return new Vector2(float.NaN);
        }

        var local = Vector3.Transform(new Vector3(world, 0), inverse);
        return new Vector2(local.X, local.Y);
    }

    /// <summary>A place in the scene as graphics draw it: seen from the upper left corner, y down.</summary>
    public SKPoint WorldToDrawing(Vector2 world)
    {
        var place = WorldToLocal(world);
        var rect = Rect;
        return new SKPoint(place.X - rect.Left, rect.Bottom - place.Y);
    }

    /// <summary>True when a place in the scene lies in the rect.</summary>
    public bool Contains(Vector2 world)
    {
        var p = WorldToLocal(world);
        var r = Rect;
        return p.X >= r.Left && p.X <= r.Right && p.Y >= r.Top && p.Y <= r.Bottom;
    }

    internal readonly record struct WorldPlace(Matrix4x4 ParentToWorld, Vector3 Position, Vector2 Size);

    internal WorldPlace ReadWorldPlace() => new(ParentToWorld, Position, Size);

    /// <summary>Looks under this parent as it did under the one before.</summary>
    internal void WriteWorldPlace(WorldPlace place)
    {
        if (Matrix4x4.Invert(Flat(ParentToWorld), out var inverse))
        {
            var turned = EulerAngles.ToMatrix(_angles) * Flat(place.ParentToWorld) * inverse;
            var (x, y, z) = (Row(turned, 0), Row(turned, 1), Row(turned, 2));
            float mirror = Vector3.Dot(Vector3.Cross(x, y), z) < 0 ? -1 : 1;
            var scale = new Vector3(mirror * x.Length(), y.Length(), z.Length());
            LocalScale = new Vector3(_scale.X * scale.X, _scale.Y * scale.Y, _scale.Z);
            if (scale.X != 0 && scale.Y != 0)
            {
                LocalAngles = EulerAngles.Of(Matrix4x4.CreateScale(Vector3.One / scale) * turned);
            }
        }

        SetSize(place.Size);
        Position = place.Position;
    }

    private Matrix4x4 ParentToWorld => _owner.Parent?.Transform.LocalToWorld ?? Matrix4x4.Identity;

    private Matrix4x4 ToWorld(out Vector2 size)
    {
        var parentSize = EngineApp.ScreenSize;
        var parentToWorld = _owner.Parent?.Transform.ToWorld(out parentSize) ?? Matrix4x4.Identity;
        size = SizeWithin(parentSize);
        return LocalMatrix(parentSize) * parentToWorld;
    }

    private static Vector3 Row(in Matrix4x4 m, int row) => new(m[row, 0], m[row, 1], m[row, 2]);

    /// <summary>What of a matrix shows on the screen; its depth is as large as the rest.</summary>
    private static Matrix4x4 Flat(Matrix4x4 matrix)
    {
        matrix.M13 = matrix.M23 = matrix.M31 = matrix.M32 = matrix.M43 = 0;
        matrix.M33 = MathF.Sqrt(MathF.Abs(matrix.M11 * matrix.M22 - matrix.M12 * matrix.M21));
        return matrix;
    }
}
