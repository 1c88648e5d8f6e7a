using System.Numerics;

namespace Studio.Engine;

/// <summary>Asks an object what size it wants.</summary>
public static class LayoutMeasure
{
    /// <summary>The object's size, taken from its content where its layout item says so.</summary>
    public static Vector2 Wanted(SceneObject node, float maxWidth)
    {
        var size = node.Transform.Size;
        // A group that is switched off keeps the size that it has given its object, too.
        if (node.LayoutItem is not { } item || !(item.AutoWidth || item.AutoHeight) || node.LayoutGroup is { Enabled: false })
        {
            return size;
        }

        float width = item.AutoWidth ? maxWidth : size.X;
        var content = Content(node, width) ?? Reach(node, width) ?? size;
        return new Vector2(item.AutoWidth ? MathF.Max(item.MinWidth, content.X) : size.X, item.AutoHeight ? content.Y : size.Y);
    }

    /// <summary>
    /// The size of what the object holds, within a width: its layout group, its graphic, or the child that fills it. Null when
    /// nothing wants a size.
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

    /// <summary>The size that has room for all children that hang on a point of the object; null when there are none.</summary>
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

    /// <summary>How long a side must be for what reaches from one distance to another around a point of it.</summary>
    private static float Room(float anchor, float low, float high) => MathF.Max(anchor > 0 ? -low / anchor : 0, anchor < 1 ? high / (1 - anchor) : 0);

    /// <summary>True when the object spans its parent both ways, less a margin.</summary>
    internal static bool Fills(SceneObject node) => node.Transform.AnchorMin == Vector2.Zero && node.Transform.AnchorMax == Vector2.One;

    /// <summary>Settles one object whose size or children changed: its own size first, then what lies inside.</summary>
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
