using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>The transform in scene coordinates, including all parents.</summary>
public sealed partial class RectTransform
{
    /// <summary>The pivot's position in the scene.</summary>
    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Matrix4x4.Invert(ParentToWorld, out var inverse) ? Vector3.Transform(value, inverse) : value;
    }

    /// <summary>The matrix from coordinates relative to the pivot to scene coordinates.</summary>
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

    /// <summary>Converts a scene position to coordinates relative to the pivot.</summary>
    public Vector2 WorldToLocal(Vector2 world)
    {
        if (!Matrix4x4.Invert(Flat(LocalToWorld), out var inverse))
        {
            return new Vector2(float.NaN);
        }

        var local = Vector3.Transform(new Vector3(world, 0), inverse);
        return new Vector2(local.X, local.Y);
    }

    /// <summary>Converts a scene position to the coordinates in which graphics draw: relative to the upper left corner, y down.</summary>
    public SKPoint WorldToDrawing(Vector2 world)
    {
        var place = WorldToLocal(world);
        var rect = Rect;
        return new SKPoint(place.X - rect.Left, rect.Bottom - place.Y);
    }

    /// <summary>Returns true if a scene position is inside the rect.</summary>
    public bool Contains(Vector2 world)
    {
        var p = WorldToLocal(world);
        var r = Rect;
        return p.X >= r.Left && p.X <= r.Right && p.Y >= r.Top && p.Y <= r.Bottom;
    }

    internal readonly record struct WorldPlace(Matrix4x4 ParentToWorld, Vector3 Position, Vector2 Size);

    internal WorldPlace ReadWorldPlace() => new(ParentToWorld, Position, Size);

    /// <summary>Makes the object look the same under its new parent as under the previous one.</summary>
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

    /// <summary>Removes the depth of a matrix, which isn't visible on the screen, but keeps its scale.</summary>
    private static Matrix4x4 Flat(Matrix4x4 matrix)
    {
        matrix.M13 = matrix.M23 = matrix.M31 = matrix.M32 = matrix.M43 = 0;
        matrix.M33 = MathF.Sqrt(MathF.Abs(matrix.M11 * matrix.M22 - matrix.M12 * matrix.M21));
        return matrix;
    }
}
