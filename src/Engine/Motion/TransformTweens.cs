using System.Numerics;

namespace Studio.Engine;

/// <summary>Animates positions, sizes, scales and rotations.</summary>
public static class TransformTweens
{
    internal static readonly Action<RectTransform, Vector3> SetWorldPlace = static (t, v) => t.Position = v;

    /// <summary>Moves the anchored position.</summary>
    public static Tween MoveTo(this RectTransform self, Vector2 end, float seconds) =>
        Make(self, static t => t.AnchoredPosition, static (t, v) => t.AnchoredPosition = v, end, Mix.Of, seconds);

    public static Tween MoveXTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.AnchoredPosition.X, static (t, v) => t.AnchoredPosition = t.AnchoredPosition with { X = v }, end, Mix.Of, seconds);

    public static Tween MoveYTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.AnchoredPosition.Y, static (t, v) => t.AnchoredPosition = t.AnchoredPosition with { Y = v }, end, Mix.Of, seconds);

    /// <summary>Moves the local position, relative to the parent's pivot.</summary>
    public static Tween MoveLocalTo(this RectTransform self, Vector3 end, float seconds) =>
        Make(self, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v, end, Mix.Of, seconds);

    public static Tween MoveLocalXTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.LocalPosition.X, static (t, v) => t.LocalPosition = t.LocalPosition with { X = v }, end, Mix.Of, seconds);

    public static Tween MoveLocalYTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.LocalPosition.Y, static (t, v) => t.LocalPosition = t.LocalPosition with { Y = v }, end, Mix.Of, seconds);

    /// <summary>Moves the position in the scene.</summary>
    public static Tween MoveWorldTo(this RectTransform self, Vector3 end, float seconds) =>
        Make(self, static t => t.Position, SetWorldPlace, end, Mix.Of, seconds);

    public static Tween MoveWorldXTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.Position.X, static (t, v) => t.Position = t.Position with { X = v }, end, Mix.Of, seconds);

    public static Tween MoveWorldYTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.Position.Y, static (t, v) => t.Position = t.Position with { Y = v }, end, Mix.Of, seconds);

    public static Tween ScaleTo(this RectTransform self, float end, float seconds) => self.ScaleTo(new Vector3(end), seconds);

    public static Tween ScaleTo(this RectTransform self, Vector3 end, float seconds) =>
        Make(self, static t => t.LocalScale, static (t, v) => t.LocalScale = v, end, Mix.Of, seconds);

    public static Tween ScaleXTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.LocalScale.X, static (t, v) => t.LocalScale = t.LocalScale with { X = v }, end, Mix.Of, seconds);

    public static Tween ScaleYTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.LocalScale.Y, static (t, v) => t.LocalScale = t.LocalScale with { Y = v }, end, Mix.Of, seconds);

    /// <summary>Animates the rect's size in addition to the area that its anchors span.</summary>
    public static Tween SizeTo(this RectTransform self, Vector2 end, float seconds) =>
        Make(self, static t => t.SizeDelta, static (t, v) => t.SizeDelta = v, end, Mix.Of, seconds);

    /// <summary>Rotates in the plane of the screen, the shorter way round.</summary>
    public static Tween TurnTo(this RectTransform self, float degrees, float seconds) =>
        Make(self, static t => t.Rotation, static (t, v) => t.Rotation = v, degrees, Mix.OfAngles, seconds);

    /// <summary>Rotates to angles about the three axes, the shorter way round.</summary>
    public static Tween TurnTo(this RectTransform self, Vector3 degrees, float seconds) =>
        Make(self, static t => t.LocalAngles, static (t, v) => t.LocalAngles = v, degrees, Mix.OfAngles, seconds);

    /// <summary>Rotates all the way to the angles, including full rounds.</summary>
    public static Tween TurnRoundTo(this RectTransform self, Vector3 degrees, float seconds) =>
        Make(self, static t => t.LocalAngles, static (t, v) => t.LocalAngles = v, degrees, Mix.Of, seconds);

    public static Tween TurnRoundTo(this RectTransform self, float degrees, float seconds) =>
        Make(self, static t => t.Rotation, static (t, v) => t.Rotation = v, degrees, Mix.Of, seconds);

    /// <summary>Adds a rotation about the object's own axes, including full rounds.</summary>
    public static Tween TurnBy(this RectTransform self, Vector3 degrees, float seconds) => new TurnByTween(Tweens.Of(self.SceneObject), self, degrees, seconds);

    /// <summary>Jumps to a position in the scene.</summary>
    public static Tween JumpTo(this RectTransform self, Vector3 end, float height, float seconds, int jumps = 1) =>
        Make(self, static t => t.Position, SetWorldPlace, end, (a, b, part) => Mix.Of(a, b, part) + Vector3.UnitY * Hop(part * jumps, height), seconds);

    /// <summary>Follows a smooth curve from the current position through points in the scene.</summary>
    public static Tween FollowPath(this RectTransform self, IReadOnlyList<Vector3> points, float seconds) =>
        new PathTween(Tweens.Of(self.SceneObject), self, points, seconds);

    /// <summary>Swings to a larger or smaller scale and back. Elasticity, from 0 to 1, is how far it swings to the other side.</summary>
    public static Tween PunchScale(this RectTransform self, Vector3 reach, float seconds, int vibrato = 10, float elasticity = 1) =>
        new SwingTween(Tweens.Of(self.SceneObject), self, static t => t.LocalScale, static (t, v) => t.LocalScale = v, Swings.Punch(reach, seconds, vibrato, elasticity), seconds);

    public static Tween PunchScale(this RectTransform self, float reach, float seconds, int vibrato = 10, float elasticity = 1) =>
        self.PunchScale(new Vector3(reach), seconds, vibrato, elasticity);

    /// <summary>Shakes around the current position with decreasing strength.</summary>
    public static Tween Shake(this RectTransform self, float reach, float seconds, int vibrato = 10) => self.Shake(new Vector2(reach), seconds, vibrato);

    public static Tween Shake(this RectTransform self, Vector2 reach, float seconds, int vibrato = 10)
    {
        var runner = Tweens.Of(self.SceneObject);
        return new SwingTween(runner, self, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v, Swings.Shake(reach, seconds, vibrato, runner.Random), seconds);
    }

    /// <summary>Stops all animations of this transform where they are.</summary>
    public static void KillTweens(this RectTransform self) => Tweens.Of(self.SceneObject).KillFor(self);

    /// <summary>Stops all animations of an object's transform and components where they are.</summary>
    public static void KillTweens(this SceneObject self) => Tweens.Of(self).KillFor(self);

    private static float Hop(float place, float height)
    {
        float part = place - MathF.Floor(place);
        return 4 * height * part * (1 - part);
    }

    private static Tween Make<T>(RectTransform self, Func<RectTransform, T> read, Action<RectTransform, T> write, T end, Func<T, T, float, T> mix, float seconds) =>
        new ValueTween<RectTransform, T>(Tweens.Of(self.SceneObject), self, read, write, end, mix, seconds);
}
