using System.Numerics;

namespace Studio.Engine;

/// <summary>Animations of dice.</summary>
public static class CubeTweens
{
    /// <summary>
    /// Throws a cube: it tumbles, bounces twice, and comes to rest with the given side facing the player. The caller moves it to its place.
    /// </summary>
    public static Tween RollTo(this Cube self, int side, float seconds, float rounds = 2, float height = 1.6f)
    {
        var random = self.App.Random;
        var axis = Vector3.Normalize(new Vector3(1, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f));
        var end = Cube.Showing(side);
        return Tween.Value(0f, 1f, seconds, part =>
        {
            float left = 1 - part;
            self.Turn = Quaternion.Concatenate(end, Quaternion.CreateFromAxisAngle(axis, left * left * rounds * MathF.Tau));
            self.Lift = part < 1 ? height * left * MathF.Abs(MathF.Sin(part * 3 * MathF.PI)) : 0;
        }).Ease(Ease.Linear).On(self);
    }
}
