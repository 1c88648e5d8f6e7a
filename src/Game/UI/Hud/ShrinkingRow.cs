using Studio.Engine;

namespace Studio.Game;

/// <summary>A row whose things get smaller when there are more than have room.</summary>
public sealed class ShrinkingRow : Component
{
    private Row Row => field ??= GetComponent<Row>()!;

    protected override void LateUpdate()
    {
        float[] widths = [.. SceneObject.Children.Where(child => child.ActiveSelf && child.GetComponent<LayoutItem>()?.IsIgnored != true).Select(child => child.Transform.Width)];
        float all = widths.Sum() + Row.Spacing * (widths.Length - 1);
        float scale = MathF.Min(1, Transform.Width / MathF.Max(1, all));
        if (Transform.LocalScale.X != scale)
        {
            Transform.SafeSetScale(scale);
        }
    }
}
