using System.Numerics;

namespace Studio.Engine;

/// <summary>Rotations about the three axes in degrees, applied in the order z, x, y.</summary>
internal static class EulerAngles
{
    private const float Radian = MathF.PI / 180;

    public static Matrix4x4 ToMatrix(Vector3 angles)
    {
        var matrix = Matrix4x4.CreateRotationZ(angles.Z * Radian);
        return angles.X == 0 && angles.Y == 0 ? matrix : matrix * Matrix4x4.CreateRotationX(angles.X * Radian) * Matrix4x4.CreateRotationY(angles.Y * Radian);
    }

    /// <summary>Returns the angles of a rotation matrix without scale.</summary>
    public static Vector3 Of(in Matrix4x4 m)
    {
        float x = MathF.Asin(Math.Clamp(-m.M32, -1, 1));
        // Gimbal lock: z and y rotate about the same axis here, so everything is assigned to z.
        var (y, z) = MathF.Abs(m.M32) > 0.9999f
            ? (0, MathF.Atan2(-m.M21, m.M11))
            : (MathF.Atan2(m.M31, m.M33), MathF.Atan2(m.M12, m.M22));
        return new Vector3(x, y, z) / Radian;
    }
}
