using Studio.Engine;

namespace Studio.Game;

/// <summary>A row whose things get smaller when there are more than have room.</summary>
public sealed class ShrinkingRow : Component
{
    private Row Row => field ??= GetComponent<Row>()!;

    /// <summary>Makes a row as large as its room allows, once.</summary>
    public static void Fit(Row row)
    {
        float all = -row.Spacing;
        foreach (var child in row.SceneObject.Children)
        {
            all += child.ActiveSelf && child.GetComponent<LayoutItem>()?.IsIgnored != true ? child.Transform.Width + row.Spacing : 0;
        }

        float scale = MathF.Min(1, row.Transform.Width / MathF.Max(1, all));
        if (row.Transform.LocalScale.X != scale)
        {
            row.Transform.SafeSetScale(scale);
        }
    }

    protected override void LateUpdate() => Fit(Row);
}
