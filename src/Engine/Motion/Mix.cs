/*
 * Interpolates numbers, vectors, rotations and colours by a share. LookTweens passes the overloads
 * on as delegates, and PathTween calls one directly between two samples. Whole numbers are
 * rounded, and angles go through Shorter first.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Interpolates between two values. A share below 0 or above 1 extrapolates.</summary>
public static class Mix
{
    public static float Of(float a, float b, float part) => a + (b - a) * part;

    /// <summary>
    /// Widening to double before subtracting keeps b - a from overflowing an int.
    /// </summary>
    public static int Of(int a, int b, float part) => (int)Math.Round(a + ((double)b - a) * part);

    public static long Of(long a, long b, float part) => a + (long)Math.Round((b - a) * (double)part);

    public static Vector2 Of(Vector2 a, Vector2 b, float part) => a + (b - a) * part;

    public static Vector3 Of(Vector3 a, Vector3 b, float part) => a + (b - a) * part;

    public static Quaternion Of(Quaternion a, Quaternion b, float part) => Quaternion.Slerp(a, b, part);

    public static SKColor Of(SKColor a, SKColor b, float part) =>
        new(Byte(a.Red, b.Red, part), Byte(a.Green, b.Green, part), Byte(a.Blue, b.Blue, part), Byte(a.Alpha, b.Alpha, part));

    /// <summary>Interpolates degrees the shorter way round.</summary>
    public static float OfAngles(float a, float b, float part) => a + part * Shorter(b - a);

    /// <summary>Interpolates degrees about each axis, the shorter way round.</summary>
    public static Vector3 OfAngles(Vector3 a, Vector3 b, float part)
    {
        var way = b - a;
        return a + part * new Vector3(Shorter(way.X), Shorter(way.Y), Shorter(way.Z));
    }

    /// <summary>
    /// The result lies from -180 to 180: from 10 to 350 is 340 degrees, which becomes -20.
    /// </summary>
    private static float Shorter(float degrees) => MathF.IEEERemainder(degrees, 360);

    /// <summary>
    /// An overshooting share can leave the range of a byte: 200 to 250 at 1.2 gives 260, clamped to
    /// 255.
    /// </summary>
    private static byte Byte(byte a, byte b, float part) => (byte)Math.Clamp(MathF.Round(a + (b - a) * part), 0, 255);
}
