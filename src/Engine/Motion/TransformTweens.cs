using System.Numerics;

namespace Studio.Engine;

/// <summary>Movements of a place: where it goes, and how it grows and turns.</summary>
public static class TransformTweens
{
    /// <summary>Moves the anchored position.</summary>
    public static Tween MoveTo(this RectTransform self, Vector2 end, float seconds) =>
        Make(self, static t => t.AnchoredPosition, static (t, v) => t.AnchoredPosition = v, end, Mix.Of, seconds);

    public static Tween MoveXTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.AnchoredPosition.X, static (t, v) => t.AnchoredPosition = t.AnchoredPosition with { X = v }, end, Mix.Of, seconds);

    public static Tween MoveYTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.AnchoredPosition.Y, static (t, v) => t.AnchoredPosition = t.AnchoredPosition with { Y = v }, end, Mix.Of, seconds);

    /// <summary>Moves the place seen from the parent's pivot.</summary>
    public static Tween MoveLocalTo(this RectTransform self, Vector3 end, float seconds) =>
        Make(self, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v, end, Mix.Of, seconds);

    public static Tween MoveLocalXTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.LocalPosition.X, static (t, v) => t.LocalPosition = t.LocalPosition with { X = v }, end, Mix.Of, seconds);

    public static Tween MoveLocalYTo(this RectTransform self, float end, float seconds) =>
        Make(self, static t => t.LocalPosition.Y, static (t, v) => t.LocalPosition = t.LocalPosition with { Y = v }, end, Mix.Of, seconds);

    /// <summary>Moves the place in the scene.</summary>
    public static Tween MoveWorldTo(this RectTransform self, Vector3 end, float seconds) =>
        Make(self, static t => t.Position, static (t, v) => t.Position = v, end, Mix.Of, seconds);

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

    /// <summary>Changes the size of the rect beyond what its anchors span.</summary>
    public static Tween SizeTo(this RectTransform self, Vector2 end, float seconds) =>
        Make(self, static t => t.SizeDelta, static (t, v) => t.SizeDelta = v, end, Mix.Of, seconds);

    /// <summary>Turns in the plane of the screen, the shorter way round.</summary>
    public static Tween TurnTo(this RectTransform self, float degrees, float seconds) =>
        Make(self, static t => t.Rotation, static (t, v) => t.Rotation = v, degrees, Mix.OfAngles, seconds);

    /// <summary>Turns to angles about the three axes, the shorter way round.</summary>
    public static Tween TurnTo(this RectTransform self, Vector3 degrees, float seconds) =>
        Make(self, static t => t.LocalAngles, static (t, v) => t.LocalAngles = v, degrees, Mix.OfAngles, seconds);

    /// <summary>Turns through the whole way to the angles, however many rounds that takes.</summary>
    public static Tween TurnRoundTo(this RectTransform self, Vector3 degrees, float seconds) =>
        Make(self, static t => t.LocalAngles, static (t, v) => t.LocalAngles = v, degrees, Mix.Of, seconds);

    public static Tween TurnRoundTo(this RectTransform self, float degrees, float seconds) =>
        Make(self, static t => t.Rotation, static (t, v) => t.Rotation = v, degrees, Mix.Of, seconds);

    /// <summary>Ends all movements of the place where they are.</summary>
    public static void KillTweens(this RectTransform self) => Tweens.Of(self.SceneObject).KillFor(self);

    /// <summary>Ends all movements of an object's place and components where they are.</summary>
    public static void KillTweens(this SceneObject self) => Tweens.Of(self).KillFor(self);

    private static Tween Make<T>(RectTransform self, Func<RectTransform, T> read, Action<RectTransform, T> write, T end, Func<T, T, float, T> mix, float seconds) =>
        new ValueTween<RectTransform, T>(Tweens.Of(self.SceneObject), self, read, write, end, mix, seconds);
}
