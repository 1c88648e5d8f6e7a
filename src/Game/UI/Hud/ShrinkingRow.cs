using Studio.Engine;

namespace Studio.Game;

/// <summary>A row whose things get smaller when there are more than have room.</summary>
public sealed class ShrinkingRow : Component
{
    private Row Row => field ??= GetComponent<Row>()!;

    protected override void LateUpdate()
    {
        float all = -Row.Spacing;
        foreach (var child in SceneObject.Children)
        {
            all += child.ActiveSelf && child.GetComponent<LayoutItem>()?.IsIgnored != true ? child.Transform.Width + Row.Spacing : 0;
        }

        float scale = MathF.Min(1, Transform.Width / MathF.Max(1, all));
        if (Transform.LocalScale.X != scale)
        {
            Transform.SafeSetScale(scale);
        }
    }
}
