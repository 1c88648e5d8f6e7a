using System.Numerics;

namespace Studio.Engine;

/// <summary>Calculates the size that an object wants.</summary>
public static class LayoutMeasure
{
    /// <summary>Returns the object's size, measured from its content if its layout item asks for that.</summary>
    public static Vector2 Wanted(SceneObject node, float maxWidth)
    {
        var size = node.Transform.Size;
        // A disabled group doesn't change the size it has already given its object.
        if (node.LayoutItem is not { } item || !(item.AutoWidth || item.AutoHeight) || node.LayoutGroup is { Enabled: false })
        {
            return size;
        }

        float width = item.AutoWidth ? maxWidth : size.X;
        var content = Content(node, width) ?? Reach(node, width) ?? size;
        return new Vector2(item.AutoWidth ? MathF.Max(item.MinWidth, content.X) : size.X, item.AutoHeight ? content.Y : size.Y);
    }

    /// <summary>
    /// Returns the size of the object's content within a width: of its layout group, its graphic, or the child that fills it. Null if none of them
    /// has a size.
    /// </summary>
    public static Vector2? Content(SceneObject node, float maxWidth)
    {
        if (node.LayoutGroup is { Enabled: true } group)
        {
            return group.Measure(maxWidth);
        }

        foreach (var graphic in node.Graphics)
        {
            if (graphic.PreferredSize(maxWidth) is { } size)
            {
                return new Vector2(size.Width, size.Height);
            }
        }

        foreach (var child in node.Children)
        {
            var margin = child.Transform.SizeDelta;
            if (child.ActiveSelf && Fills(child) && Content(child, maxWidth + margin.X) is { } inside)
            {
                return inside - margin;
            }
        }

        return null;
    }

    /// <summary>Returns the size that encloses all children anchored to a single point. Null if there are none.</summary>
    private static Vector2? Reach(SceneObject node, float maxWidth)
    {
        var reach = Vector2.Zero;
        foreach (var child in node.Children)
        {
            var t = child.Transform;
            if (child.ActiveSelf && child.LayoutItem is not { IsIgnored: true })
            {
                var size = Wanted(child, maxWidth);
                var low = t.AnchoredPosition - size * t.Pivot;
                reach.X = MathF.Max(reach.X, t.AnchorMin.X == t.AnchorMax.X ? Room(t.AnchorMin.X, low.X, low.X + size.X) : 0);
                reach.Y = MathF.Max(reach.Y, t.AnchorMin.Y == t.AnchorMax.Y ? Room(t.AnchorMin.Y, low.Y, low.Y + size.Y) : 0);
            }
        }

        return reach == Vector2.Zero ? null : reach;
    }

    /// <summary>Returns how long a side must be to contain a range around an anchor on it.</summary>
    private static float Room(float anchor, float low, float high) => MathF.Max(anchor > 0 ? -low / anchor : 0, anchor < 1 ? high / (1 - anchor) : 0);

    /// <summary>Returns true if the object stretches with its parent on both axes, apart from a margin.</summary>
    internal static bool Fills(SceneObject node) => node.Transform.AnchorMin == Vector2.Zero && node.Transform.AnchorMax == Vector2.One;

    /// <summary>Updates the layout of one object whose size or children have changed: first its own size, then its children.</summary>
    internal static void Settle(SceneObject node)
    {
        if (node.LayoutItem is { AutoWidth: true } or { AutoHeight: true })
        {
            node.Transform.SetSize(Wanted(node, float.PositiveInfinity));
        }

        ArrangeBelow(node);
    }

    internal static void ArrangeBelow(SceneObject node)
    {
        if (node.LayoutGroup is { Enabled: true } group)
        {
            group.Arrange();
            return;
        }

        foreach (var child in node.Children)
        {
            if (child.ActiveSelf && (child.LayoutGroup is not null || child.LayoutItem is { AutoWidth: true } or { AutoHeight: true }))
            {
                Settle(child);
            }
            else if (child.ActiveSelf && Fills(child))
            {
                ArrangeBelow(child);
            }
        }
    }
}
