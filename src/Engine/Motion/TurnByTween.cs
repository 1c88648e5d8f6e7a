using System.Numerics;

namespace Studio.Engine;

/// <summary>Adds a turn about the target's own axes to the way it already stands.</summary>
internal sealed class TurnByTween(Tweens runner, RectTransform target, Vector3 degrees, float seconds) : Tween(runner, target, seconds)
{
    private const float Radian = MathF.PI / 180;
    private Vector3 _start;

    private protected override void Begin() => _start = target.LocalAngles;

    private protected override void Show(int round, float part)
    {
        var added = degrees * Eased(round, part);
        bool isFlat = _start.X == 0 && _start.Y == 0 && degrees.X == 0 && degrees.Y == 0;
        target.LocalAngles = isFlat ? _start + added : Angles(Matrix(added) * Matrix(_start));
    }

    private static Matrix4x4 Matrix(Vector3 angles) =>
        Matrix4x4.CreateRotationZ(angles.Z * Radian) * Matrix4x4.CreateRotationX(angles.X * Radian) * Matrix4x4.CreateRotationY(angles.Y * Radian);

    /// <summary>The angles that make a matrix in the order z, x, y.</summary>
    private static Vector3 Angles(in Matrix4x4 m)
    {
        float x = MathF.Asin(Math.Clamp(-m.M32, -1, 1));
        // Seen edge on, turning about z and about y are the same: leave it all to z.
        var (y, z) = MathF.Abs(m.M32) > 0.9999f
            ? (0, MathF.Atan2(-m.M21, m.M11))
            : (MathF.Atan2(m.M31, m.M33), MathF.Atan2(m.M12, m.M22));
        return new Vector3(x, y, z) / Radian;
    }
}
