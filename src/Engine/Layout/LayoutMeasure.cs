using System.Numerics;

namespace Studio.Engine;

/// <summary>Asks an object what size it wants.</summary>
public static class LayoutMeasure
{
    /// <summary>The object's size, taken from its content where its layout item says so.</summary>
    public static Vector2 Wanted(SceneObject node, float maxWidth)
    {
        var size = node.Transform.Size;
        if (node.LayoutItem is not { } item || !(item.AutoWidth || item.AutoHeight))
        {
            return size;
        }

        var content = Content(node, item.AutoWidth ? maxWidth : size.X) ?? size;
        return new Vector2(item.AutoWidth ? content.X : size.X, item.AutoHeight ? content.Y : size.Y);
    }

    /// <summary>The size of what the object holds, within a width; null when it has nothing that wants a size.</summary>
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

        return null;
    }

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
        }
    }
}
